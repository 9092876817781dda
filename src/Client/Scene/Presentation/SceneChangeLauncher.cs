using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>The cannons: the one in use, those to switch to, and those that a VIP level brings.</summary>
[Layout("SceneRes/UI/", "ChangeLauncherWnd")]
public sealed class SceneChangeLauncher : BaseWnd
{
    [At("Cannons/Item")] private readonly Node m_BaseChild = null!;
    [At("Cannons/Grid")] private readonly Grid m_UIGrid = null!;

    protected override bool IsPopUp => true;

    private static RoleLauncher Owned => PlayerRole.Instance.RoleLauncher;

    /// <summary>Reads the layout before the first shot.</summary>
    public void InitObj() => ResManager.Instance.LoadLayout(GetType());

    public void ShowChangeLauncherWnd()
    {
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.ScaleFade);
    }

    /// <summary>The server has switched the own cannon.</summary>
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
        foreach (var cannon in LauncherSetting.Instance.LauncherDataList.Take(ConstValue.MAX_LAUNCHER_NUM).Where(static cannon => cannon.IsUsed != 0))
            if (NameOf(cannon) is { } name)
                new LauncherItem(NewRow()).ShowLaunchInfo(StateOf(cannon.ID), cannon.ID, name);
        new LauncherItem(NewRow()).ShowLaunchInfo(LaunchState.None, LauncherItem.NoCannon, "");
        m_UIGrid.Reposition();
    }

    /// <summary>That of the thing that unlocks it. Null, and so no row, where that thing is in no table.</summary>
    private static string? NameOf(LauncherData cannon) =>
        FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(cannon.nItemid)?.ItemName ?? (cannon.nItemid == 0 ? cannon.name : null);

    private static LaunchState StateOf(byte kind) => !Owned.IsCanUseLauncher(kind) ? LaunchState.WithOutGet
        : SceneRuntime.PlayerMgr?.MySelf?.Launcher.LauncherType == kind ? LaunchState.AlreadyEquip
        : LaunchState.AlreadyGet;

    private Node NewRow()
    {
        var row = m_BaseChild.CopyUnder(m_UIGrid.Node);
        row.Shown = true;
        return row;
    }
}
