/*
 * Changes the gallery's lists where one bound operation isn't enough: to filter, to fill two lists
 * at once, to append and then renew, or to find a record first.
 */
#include "stores/studio/StudioGallery.h"

void StudioGallery::setAlbum(const AlbumPtr &other) {
    if (other)
        album = other;
}

void StudioGallery::updateOGAlbumColl(const QList<AlbumPtr> &records) {
    QList<AlbumPtr> published;
    // The projection dereferences each pointer, so records must not hold a null. originalAlbums
    // keeps what it had.
    std::ranges::copy_if(records, std::back_inserter(published), &Album::published, &AlbumPtr::operator*);
    albums.replaceAll(published);
}

void StudioGallery::updateCHANGEMEAlbumColl(const QList<AlbumPtr> &records) {
    originalAlbums.replaceAll(records);
    albums.replaceAll(records);
}

void StudioGallery::addAlbumsToList(const QList<AlbumPtr> &records) {
    albums.appendAll(records);
    albums.renew();
}

void StudioGallery::addOGAlbumsToList(const QList<AlbumPtr> &records) {
    albumsOnline.appendAll(records);
    albumsOnline.renew();
}

void StudioGallery::removeOnlineAlbum(const AlbumPtr &gone) {
    albumsOnline.removeAt(albumsOnline.firstIndexWhere(albumsOnline.has(&Album::albumID, gone->albumID)));
}

void StudioGallery::updateAlbumFavorite(const AlbumFavoritesPtr &favorites) {
    // Favorites that aren't listed yet are ignored; addAlbumFavorite is for those.
    if (const int place = albumFavorites.firstIndex(favorites); place >= 0)
        albumFavorites.putAt(place, favorites);
}
