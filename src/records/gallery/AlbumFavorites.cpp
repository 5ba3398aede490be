/*
 * Describes a visitor's favourites to the shared record code, through a table that is built on the
 * first call and then shared. The record name in it is singular, unlike the type's.
 */
#include "records/gallery/AlbumFavorites.h"

#include "records/RecordTable.h"

const RecordTable &AlbumFavorites::describe() {
    static const RecordTable table{
        .name = "AlbumFavorite",
        .fields =
            {
                {&AlbumFavorites::albumFavoriteID, "albumFavoriteID"},
                {&AlbumFavorites::albumID, "albumID"},
                {&AlbumFavorites::name, "name"},
                {&AlbumFavorites::created, "created"},
                {&AlbumFavorites::photos, "photos", nullptr, Xml::InOut, {.replaces = true}},
            },
        .id = &AlbumFavorites::albumFavoriteID,
        .idAttribute = false,
    };
    return table;
}
