using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Window where the player chooses his cannon. It also shows cannons that he gets with a VIP level.</summary>
[Layout("SceneRes/UI/", "ChangeLauncherWnd")]
public sealed class SceneChangeLauncher : BaseWnd
{
    [At("Cannons/Item")] private readonly Node m_BaseChild = null!;
    [At("Cannons/Grid")] private readonly Grid m_UIGrid = null!;

    protected override bool IsPopUp => true;

    private static RoleLauncher Owned => PlayerRole.Instance.RoleLauncher;

    /// <summary>Loads the layout in advance, before the first shot.</summary>
    public void InitObj() => ResManager.Instance.LoadLayout(GetType());

    public void ShowChangeLauncherWnd()
    {
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.ScaleFade);
    }

    /// <summary>Updates the open window when the hall has switched the player's cannon.</summary>
    public void UpdateLaunchData()
    {
        if (m_BaseWndObject is not null)
            ShowRows();
    }

    protected override void InitAndBindEvent() => Follow<tagLauncherDataChangeEvent>(ShowRows);

    protected override void OnClose() => ShutDown();

    private void ShowRows()
    {
        m_UIGrid.Node.DropChildren();
        foreach (var cannon in LauncherSetting.Instance.LauncherDataList.Take(ConstValue.MAX_LAUNCHER_NUM))
        {
            if (cannon.IsUsed == 0)
                continue;

            if (NameOf(cannon) is { } name)
                AddRow(StateOf(cannon.ID), cannon.ID, name);
        }

        AddRow(LaunchState.None, LauncherItem.NoCannon, "");
        m_UIGrid.Reposition();
    }

    /// <summary>
    /// Name of the item that unlocks the cannon, or the cannon's own name if it needs none. Null if the item is
    /// unknown: the cannon is then not listed.
    /// </summary>
    private static string? NameOf(LauncherData cannon)
    {
        var item = FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(cannon.nItemid);
        if (item is not null)
            return item.ItemName;

        return cannon.nItemid == 0 ? cannon.name : null;
    }

    private static LaunchState StateOf(byte kind)
    {
        if (!Owned.IsCanUseLauncher(kind))
            return LaunchState.WithOutGet;

        var isEquipped = SceneRuntime.PlayerMgr?.MySelf?.Launcher.LauncherType == kind;
        return isEquipped ? LaunchState.AlreadyEquip : LaunchState.AlreadyGet;
    }

    private void AddRow(LaunchState state, byte kind, string name)
    {
        var row = m_BaseChild.CopyUnder(m_UIGrid.Node);
        row.Shown = true;
        var item = new LauncherItem(row);
        item.ShowLaunchInfo(state, kind, name);
    }
}
