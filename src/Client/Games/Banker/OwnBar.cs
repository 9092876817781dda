using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Shop;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// The player's own face, name, VIP level and gold. During a result show his gold stays as it was, so that it doesn't
/// give the result away.
/// </summary>
public sealed class OwnBar : BankerPart
{
    private readonly Money m_Style;
    [At("Face")] private readonly Photo m_Face = null!;
    [At("Name")] private readonly Label m_Name = null!;
    [At("Gold")] private readonly Label m_Gold = null!;
    [At("Vip")] private readonly Label m_Vip = null!;
    [At("AddGold")] private readonly PushButton m_AddGold = null!;

    public OwnBar(BankerWnd window, Node node, Money style)
        : base(window, node)
    {
        m_Style = style;
        Faces.Show(m_Face, Me.GetFaceID(), Me.GetUserID());
        m_Name.Text = Me.GetNickName();
        m_AddGold.Clicked += static () => GlobalHallUIMgr.Instance.ShowPayWnd(PayType.Gold);
        News.Instance.Hear<tagRoleChangeEvent>(node, _ => Show());
        News.Instance.Hear<tagRoleVipChangeEvent>(node, _ => Show());
        News.Instance.Hear<GoldBought>(node, _ => CoinFlight.To(Stage.PlaceOf(m_Gold.Node)));
    }

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    public override void Show()
    {
        var vipLevel = Me.GetVipLevel();
        m_Vip.Text = vipLevel > 0 ? $"v{vipLevel}" : "";
        m_Gold.Text = Window.OwnGoldToShow(m_Style);
    }
}
