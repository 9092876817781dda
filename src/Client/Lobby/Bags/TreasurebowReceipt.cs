using System.Globalization;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Bags;

/// <summary>
/// Receipt for a gift of treasure bowls: the time, the IDs of sender and receiver, and the number of bowls.
/// </summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ShopSysWndUI8")]
public sealed class TreasurebowReceipt : BaseWnd
{
    [At("{0}", 4)] private readonly Node[] m_Rows = null!;
    private string[] m_Values = [];

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    protected override bool IsPopUp => true;

    public void Show(uint receiver, uint count)
    {
        var time = SystemTime.Instance.GetSystemDateTime.ToString("yyyy/MM/dd/HH:mm:ss", CultureInfo.InvariantCulture);
        m_Values = [time, $"{PlayerRole.Instance.RoleMe.GetGameID()}", $"{receiver}", $"x{count}"];
        OpenUI(OpenUIStyle.None);
    }

    protected override void InitAndBindEvent()
    {
        foreach (var (row, value) in m_Rows.Zip(m_Values))
            row.SetText("1/0", value);
    }
}
