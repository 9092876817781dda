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
            // The lobby and the fish room close their bar themselves.
            m_Client.Player.Tap("HeadWind/Player/Vip");
            Assert.NotEmpty(m_Client.Player.Texts("VipPrivilege"));
            Windows.CloseHead();
        }
    }
}
