namespace Dorvane.Client.Player;

/// <summary>Who bought what lately, for the shop. Nothing loads it yet.</summary>
public sealed class RoleAnnouncement : RoleManager
{
    public List<AnnouncementOnce> pList { get; } = [];

    public override void OnClear() => pList.Clear();

    public override void ResetInfo()
    {
        OnClear();
        Raise(new tagAnnouncementChangeEvent());
    }
}

public sealed record AnnouncementOnce(string NickName, byte ShopID, byte ShopOnlyID);
