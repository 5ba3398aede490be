/*
 * Keeps the state of the online gallery and the web site in observable values and record
 * collections, and offers the operations on them as members. Many operations are small objects
 * bound to one collection; methods take over where a step has to be added or a second list is
 * involved. Albums are spread over albums, originalAlbums and albumsOnline, and a change to one of
 * these lists isn't carried over to the others, except that updateCHANGEMEAlbumColl fills the
 * first two together.
 */
#pragma once

#include "records/gallery/Album.h"
#include "records/gallery/AlbumFavorites.h"
#include "records/gallery/OnlineGallery.h"
#include "records/gallery/Photo.h"
#include "records/gallery/Usage.h"
#include "records/website/WebsiteInformation.h"
#include "records/website/WebsiteMessage.h"
#include "stores/lists/Operations.h"

// An album's key is its description, not its albumID: two albums with the same description have
// the same key, and editing the description changes it. removeOnlineAlbum compares albumID
// instead.
inline QString keyOf(const Album &album) {
    return album.description;
}
// Two records of favorites for the same album have the same key.
inline int keyOf(const AlbumFavorites &favorites) {
    return favorites.albumID;
}

// The studio's online gallery and web site.
struct StudioGallery : virtual Notifier {
    using OnlineGallerySettingsPtr = std::shared_ptr<OnlineGallerySettings>;

    // The single values start as empty objects rather than null, so they can be read before
    // anything was loaded.
    Observable<AlbumPtr> album{*this, "album", std::make_shared<Album>()};
    Observable<std::shared_ptr<Usage>> studioUsage{*this, "studioUsage", std::make_shared<Usage>()};
    Observable<OnlineGallerySettingsPtr> onlineGallerySettings{*this, "onlineGallerySettings",
                                                               std::make_shared<OnlineGallerySettings>()};
    Observable<OnlineGalleryPtr> onlineGallery{*this, "onlineGallery", std::make_shared<OnlineGallery>()};
    Observable<WebsiteInformationPtr> websiteObject{*this, "websiteObject",
                                                    std::make_shared<WebsiteInformation>()};
    // The collections come before the operations that are bound to them, because members are
    // initialised in the order of their declaration.
    RecordCollection<Album> albums{*this, "albums"};
    RecordCollection<Album> originalAlbums{*this, "originalAlbums"};
    RecordCollection<Album> albumsOnline{*this, "albumsOnline"};
    RecordCollection<AlbumFavorites> albumFavorites{*this, "albumFavorites"};
    RecordCollection<OnlineGallery> onlineGallerySettingsAC{*this, "onlineGallerySettingsAC"};
    RecordCollection<Photo> onlineFiles{*this, "onlineFiles"};
    RecordCollection<Record> usageData{*this, "usageData"};
    RecordCollection<WebsiteMessage> websiteMessages{*this, "websiteMessages"};

    // Has no check for null, unlike setAlbum: the caller decides what is stored.
    void setOnlineGallerySettings(const OnlineGallerySettingsPtr &settings) {
        onlineGallerySettings = settings;
    }
    void setOnlineGallery(const OnlineGalleryPtr &gallery) { onlineGallery = gallery; }
    ReplaceAll<OnlineGallery> updateOnlineGallerySettingsColl{onlineGallerySettingsAC};
    LastIndex<OnlineGallery> getOnlineGalleryIndex{onlineGallerySettingsAC};
    Put<OnlineGallery> addOrUpdateOnlineGallery{onlineGallerySettingsAC};

    // No album leaves the one that is there.
    void setAlbum(const AlbumPtr &other);
    AlbumPtr getAlbum() const { return album; }

    // Takes the records unfiltered and leaves originalAlbums alone. Of the two methods that
    // follow, one filters and the other fills both lists.
    ReplaceAll<Album> updateLocalAlbum{albums};
    void updateOGAlbumColl(const QList<AlbumPtr> &records); // only the published ones
    void updateCHANGEMEAlbumColl(const QList<AlbumPtr> &records);
    LastIndex<Album> getAlbumIndex{albums};
    Append<Album> addAlbum{albums};
    void addAlbumsToList(const QList<AlbumPtr> &records);

    ReplaceAll<Album> updateOnlineGallery{albumsOnline};
    // The same operation on the same list as updateOnlineGallery, so either name replaces
    // albumsOnline.
    ReplaceAll<Album> onlineAlbums{albumsOnline};
    LastIndex<Album> getOnlineAlbumIndex{albumsOnline};
    Append<Album> addOnlineAlbum{albumsOnline};
    void removeOnlineAlbum(const AlbumPtr &gone); // the one with its ID
    void addOGAlbumsToList(const QList<AlbumPtr> &records);

    ReplaceAll<AlbumFavorites> updateAlbumFavoritesColl{albumFavorites};
    Append<AlbumFavorites> addAlbumFavorite{albumFavorites};
    void updateAlbumFavorite(const AlbumFavoritesPtr &favorites);
    Remove<AlbumFavorites> removeAlbumFavorite{albumFavorites};

    ReplaceAll<Photo> updateOnlineFileColl{onlineFiles};
    LastIndex<Photo> getOnlineFileIndex{onlineFiles};
    LastIndexByID<Photo> getOnlineFileIndexByID{onlineFiles};
    LastByID<Photo> getOnlineFileByID{onlineFiles};
    Update<Photo> updateOnlineFile{onlineFiles};
    Append<Photo> addOnlineFile{onlineFiles};
    Remove<Photo> removeOnlineFileFromColl{onlineFiles};

    ReplaceAll<WebsiteMessage> updateWebsiteMessagesColl{websiteMessages};
    LastIndex<WebsiteMessage> getWebsiteMessageIndex{websiteMessages};
    LastIndexByID<WebsiteMessage> getWebsiteMessageIndexByID{websiteMessages};
    LastByID<WebsiteMessage> getWebsiteMessageByID{websiteMessages};
    Remove<WebsiteMessage> removeWebsiteMessageFromColl{websiteMessages};
};
