using Dorvane.Client.Player;

namespace Dorvane.Client.Tests.Lobby;

public class GlobalWindowsTests : IDisposable
{
    private readonly TestClient m_Client = new TestClient().ToLogOn();

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void A_shutdown_leaves_nothing_over_the_screen_and_the_windows_can_be_opened_again()
    {
        PlayerRole.Instance.RoleMe.SetRoleInfo(new() { NickName = "Nemo" });
        for (var i = 0; i < 2; i++)
        {
            Windows.ShowConfirmMessgeWnd(new() { Message = "Sure?" });
            Windows.ShowSystemTipsUI("A toast", 5, false);
            Windows.ShowHead(HeadStatue.Head_Normal);

            Windows.ShutDown();
            foreach (var window in new[] { "ConfirmMessageWnd", "SystemTips_Dlg" })
                Assert.Null(m_Client.Stage.Find(window));
            // Waits, since a quick second press at the same point is ignored if another window has opened there in the
            // meantime.
            m_Client.Player.Step(0.5f);
            // Windows.ShutDown leaves the head bar open: the lobby and the fish room close it themselves.
            m_Client.Player.Tap("HeadWind/Player/Vip");
            Assert.NotEmpty(m_Client.Player.Texts("VipPrivilege"));
            Windows.CloseHead();
        }
    }

    /// <summary>
    /// Opens every kind of window that can be open when the player's connection breaks or the hall moves him to another
    /// table.
    /// </summary>
    [Fact]
    public void What_a_player_has_opened_stays_behind_and_what_he_has_not_taken_goes_with_him_until_he_logs_off()
    {
        PlayerRole.Instance.RoleMe.SetRoleInfo(new() { NickName = "Nemo" });
        var screen = SceneObjMgr.Instance.m_UIPanelTransform.Children.ToArray();
        string[] Open() =>
            [
                .. SceneObjMgr
                    .Instance.m_UIPanelTransform.Children.Except(screen)
                    .Where(static window => window.Visible)
                    .Select(static window => window.Name),
            ];

        Windows.ShowRealnameAuth();
        Windows.ShowBugleWnd();
        Windows.ShowHongBaoHelpWnd();
        Windows.ApplyAddFriend(9, null);
        Windows.ShowShopLoading();
        Windows.ShowFishSeedWnd();
        Windows.ShowReconnectOrLogonWnd();
        Rewards.Show([new() { ItemID = 2001, ItemSum = 5 }], TipBox_0_ZiTi.Sign);
        GlobalEffectMgr.Instance.ShowMessageBox("Buy it?", MssageType.PayScuess_Mag_0, 0, 0);
        Assert.Equal(8, Open().Length);

        Windows.ShutDown();
        Assert.Equal(["ReconnectOrLogon", "TipBox_0"], Open());
        Assert.Null(m_Client.Stage.Find("Inner_MessageWind"));

        LogicManager.Instance.Forward(null);
        m_Client.StepUntil(static () => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL, "the lobby");
        LogicManager.Instance.LogOff();
        Assert.Null(m_Client.Stage.Find("ReconnectOrLogon") ?? m_Client.Stage.Find("TipBox_0"));
    }
}
