using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Social;

/// <summary>
/// Shows a player in a row of a list: picture, gender or that he is offline, name, level, VIP level and where he is
/// from.
/// </summary>
internal static class PersonRow
{
    public static void ShowPerson(this Node row, RoleBase person)
    {
        Faces.Show(row.At("Head/Picture").Need<Photo>(), person.GetFaceID(), person.GetUserID());
        var gender = person.GetGender() ? "female" : "male";
        row.SetSprite("Gender", person.IsOnline() ? gender : "offline");
        row.SetText("Name", person.GetNickName());
        row.SetText("Level", $"Lv.{person.GetLevel()}");
        row.SetText("Place", person.GetIPAddress());
        row.ShowVip(person.GetVipLevel());
    }

    /// <summary>Shows a VIP level; hidden for level 0.</summary>
    public static void ShowVip(this Node row, byte level)
    {
        row.At("Vip").Shown = level > 0;
        row.SetText("Vip/Label", $"v{level}");
    }

    /// <summary>Highlights a row if it is chosen.</summary>
    public static void ShowChosen(this Node row, bool isChosen) =>
        row.Need<PushButton>().Look = isChosen ? "row-on" : "row";
}
