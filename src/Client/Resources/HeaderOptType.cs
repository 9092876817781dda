/*
 * Names the destinations of a player's picture as bytes that count up from 0 in the order written,
 * so a member inserted or moved changes the number of those that come after it.
 */
namespace Dorvane.Client.Resources;

/// <summary>What a player's picture is asked for: it is delivered there.</summary>
public enum HeaderOptType : byte
{
    HEADER_UPLOAD,
    HEADER_ME,
    HEADER_SCENE,
    HEADER_FRIEND,
    HEADER_FIND,
    HEADER_BLACK,
    HEADER_RANK,
    HEADER_MATCH,
    HEADER_CARDS,
    HEADER_BROLLA,
    HEADER_BROLLAHOST,
    HEADER_BROLLAVIP,
    HEADER_BROLLANORMAL,
    HEADER_MATCHRANK,
    HEADER_WENDREL,
    HEADER_WENDRELVIP,
    HEADER_WENDRELHOST,
    HEADER_WENDRELNORMAL,
    HEADER_CAR_SELF,
    HEADER_CAR_HOST,
    HEADER_CAR_PlAYER_LIST,
    HEADER_GAME_SHARE,
    HEADER_Quib_Rank,
    HEADER_TAMSEL_SEARCH,
    HEADER_PRICEGAME,
    HEADER_Gillo,
}
