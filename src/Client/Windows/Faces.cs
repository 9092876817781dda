using System.Runtime.CompilerServices;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// The players' avatars. Numbers up to <see cref="LastBuiltIn"/> are built-in pictures. Any larger number is the
/// checksum of a picture that the player has uploaded.
/// </summary>
public static class Faces
{
    public const uint LastBuiltIn = 23;

    /// <summary>The avatar shown while a player's uploaded picture is loading, or if it can't be loaded.</summary>
    public const uint Unknown = 5;

    /// <summary>
    /// The latest request of each picture element. List rows are reused for other players, so an older request may
    /// finish when the row already shows somebody else.
    /// </summary>
    private static readonly ConditionalWeakTable<Photo, object> m_Asked = [];

    /// <summary>Loads a built-in avatar.</summary>
    public static Picture? Of(uint face) =>
        ResManager.Instance.LoadObject<Picture>(
            $"GlobalWind_Head_{face}",
            "ExtraRes/UI/Image/HeadImage/",
            ResType.ExtraRes
        );

    /// <summary>
    /// Shows a player's avatar. While an uploaded picture is loading, or if it can't be loaded,
    /// <paramref name="standIn"/> is shown.
    /// </summary>
    public static void Show(Photo picture, uint face, uint user, uint standIn = Unknown)
    {
        m_Asked.Remove(picture);
        var isBuiltIn = face <= LastBuiltIn;
        picture.Picture = Of(isBuiltIn ? face : standIn);
        if (isBuiltIn)
            return;

        var request = new object();
        m_Asked.Add(picture, request);
        HeaderManager.Instance.GetPlayerHeader(user, face, uploaded =>
        {
            var isLatest = m_Asked.TryGetValue(picture, out var latest) && latest == request;
            if (uploaded is not null && isLatest)
                picture.Picture = uploaded;
        });
    }
}
