/*
 * Fills the lobby window with the player's name, number, level and money, and lets him log off.
 * InitAndBindEvent subscribes ShowPlayer to RoleChangeHandle, so the labels follow later changes
 * until ShutDown unsubscribes it.
 */
using System.Globalization;
using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby;

/// <summary>Greets the player. The rooms and games will stand here.</summary>
[Layout("HallRes/UI/", "Lobby")]
public sealed class HallWnd : BaseWnd
{
    [At("Player/Name")] private readonly Label m_Name = null!;
    [At("Player/Number")] private readonly Label m_Number = null!;
    [At("Money/0/Gold")] private readonly Label m_Gold = null!;
    [At("Money/1/Diamonds")] private readonly Label m_Diamonds = null!;
    [At("Greeting")] private readonly Label m_Greeting = null!;
    [At("LogOff")] private readonly PushButton m_LogOff = null!;

    protected override PanleLayer Layer => PanleLayer.Normal;

    public override void ShutDown()
    {
        // EventMgr outlives this window; without this, its event would keep the closed window in
        // memory and go on calling it.
        EventMgr.Instance.RoleChangeHandle -= ShowPlayer;
        base.ShutDown();
    }

    public void ShowPlayer()
    {
        // Without a window object or role data, the labels stay untouched.
        if (m_BaseWndObject is null || PlayerRole.Instance.RoleMe.RoleInfo is not { } player)
            return;
        m_Name.Text = player.NickName;
        m_Greeting.Text = StringTable.Instance.GetString("Lobby_Greeting", player.NickName);
        m_Number.Text = StringTable.Instance.GetString("Lobby_Number", player.wLevel, player.GameID);
        // The invariant culture groups digits alike on every device: 1234567 becomes 1,234,567.
        m_Gold.Text = player.dwGlobeNum.ToString("N0", CultureInfo.InvariantCulture);
        m_Diamonds.Text = player.dwCurrencyNum.ToString("N0", CultureInfo.InvariantCulture);
    }

    protected override void InitAndBindEvent()
    {
        EventMgr.Instance.RoleChangeHandle += ShowPlayer;
        m_LogOff.Clicked += () =>
        {
            PlayBtnMusic();
            LogicManager.Instance.LogOff();
        };
        // Fills the labels now, since the event reports only later changes.
        ShowPlayer();
    }
}
