using System.Runtime.CompilerServices;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>The players' faces. Up to <see cref="LastBuiltIn"/> a face is one of ours; any larger number stands for a picture that its player has uploaded.</summary>
public static class Faces
{
    public const uint LastBuiltIn = 23;

    /// <summary>Of somebody whose own picture has not come yet, or never will.</summary>
    public const uint Unknown = 5;

    /// <summary>Rows are used again for other players: what a place asked for before may come when it shows somebody else.</summary>
    private static readonly ConditionalWeakTable<Photo, object> m_Asked = [];

    /// <summary>One of ours.</summary>
    public static Picture? Of(uint face) =>
        ResManager.Instance.LoadObject<Picture>($"GlobalWind_Head_{face}", "ExtraRes/UI/Image/HeadImage/", ResType.ExtraRes);

    /// <summary>Shows a player's face, and until his own picture has come, another one.</summary>
    public static void Show(Photo picture, uint face, uint user, uint standIn = Unknown)
    {
        m_Asked.Remove(picture);
        picture.Picture = Of(face <= LastBuiltIn ? face : standIn);
        if (face <= LastBuiltIn)
            return;

        var wish = new object();
        m_Asked.Add(picture, wish);
        HeaderManager.Instance.GetPlayerHeader(user, face, own =>
        {
            if (own is not null && m_Asked.TryGetValue(picture, out var last) && last == wish)
                picture.Picture = own;
        });
    }
}
