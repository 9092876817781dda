using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Lobby.Panels.HallMainBtnType;

namespace Dorvane.Client.Lobby.Panels;

/// <summary>The buttons around the lobby's panels, what the player owns, and the way back.</summary>
[Layout("HallRes/UI/", "HallWindBtns")]
public sealed partial class HallLoginUI_Btns2 : HallLoginUI_BaseWind
{
    private const float AsideScale = 0.88f;

    private static readonly Vector3 m_BesideRanks = new(-329.3f, 47.6f, 0), m_AboveGames = new(-329.3f, 147.6f, 0);

    [At("0")] private readonly Node m_AllBtns = null!;
    [At("1/0")] private readonly Node m_RightTop = null!;
    [At("1/0/0/0")] private readonly Label m_CoinLabel = null!;
    [At("1/0/1/0")] private readonly Label m_DamondLabel = null!;
    [At("1/0/2/0")] private readonly Label m_Ticket = null!;
    [At("BottomBack/Back")] private readonly Node m_BtnBack = null!;
    private readonly Dictionary<HallMainBtnType, Node> m_BtnDic = [];
    private uint m_GoldShown;

    protected override PanleLayer Layer => PanleLayer.NormalAdd;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    public void SetBtnUIStatue(WindBtnStatue mode)
    {
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.None);
        if (m_BaseWndObject is null)
            return;
        var wasMain = m_AllBtns.Shown;
        m_AllBtns.Shown = mode == WindBtnStatue.HallBtn_Mian;
        if (m_AllBtns.Shown && !wasMain)
            Arrive(m_AllBtns.Children);

        if (mode < WindBtnStatue.HallBtn_Rank)
        {
            m_RightTop.Place = default;
            m_BtnBack.Shown = mode != WindBtnStatue.HallBtn_Mian;
            return;
        }
        m_RightTop.Place = mode == WindBtnStatue.HallBtn_Rank ? m_BesideRanks : m_AboveGames;
        m_RightTop.Scale = new(AsideScale, AsideScale, 1);
        Windows.CloseHead();
    }

    private void UpdateUserGold()
    {
        var gold = Me.GetGlobel();
        if (gold > m_GoldShown)
            TweenControl.TweenScaleEffect(m_CoinLabel.Node, 0.3f, 1.3f, 1, true, 0);
        m_GoldShown = gold;
        m_CoinLabel.Text = Utility.NumberToStr(gold);
        m_DamondLabel.Text = Utility.NumberToStr(Me.GetCurrency());
        m_Ticket.Text = Utility.GetMedalNumShow(Me.GetMedal());
    }

    /// <summary>The red dots of what waits for the player.</summary>
    private void ShowWarnings()
    {
        var news = PlayerRole.Instance.RoleStatesMessage;
        Warn(Rank, false);
        Warn(Friend, news.GetRelationStates());
        Warn(Email, news.GetMailStates());
    }

    protected override void InitAndBindEvent()
    {
        PlayerRole.Instance.RoleGameData.GetRoleGameData();
        m_BtnDic.Clear();
        foreach (var button in m_BaseWndObject!.All<PushButton>())
        {
            var kind = Enum.Parse<HallMainBtnType>(button.Node.Name);
            m_BtnDic.Add(kind, button.Node);
            button.Clicked += () => OnBtnClick(kind);
            TweenControl.Enliven(button, button.Node.Find("Picture"), button.Node.Find("Title"));
        }
        foreach (var (kind, isShown) in Gates)
            if (m_BtnDic.TryGetValue(kind, out var button))
                button.Shown = isShown;

        Beckon(m_BtnDic[QuickStart][0]);

        m_GoldShown = uint.MaxValue;
        Follow<tagRoleChangeEvent>(UpdateUserGold);
        Follow<tagRoleStatesChangeEvent>(ShowWarnings);
        Hear<tagMailNonReadEvent>(_ => ShowWarnings());
        Hear<tagGiffExistsChangeEvent>(_ => ShowWarnings());
        Hear<tagCharListChange>(_ => ShowWarnings());
        PlayerRole.Instance.MailManager.ReadAllMail();
        PlayerRole.Instance.RoleQuorvik.OnLoadHuntingData(false, false);
    }

    /// <summary>What the servers can hide.</summary>
    private static IEnumerable<(HallMainBtnType Kind, bool IsShown)> Gates
    {
        get
        {
            var servers = ServerSetting.Instance;
            return
            [
                (Friend, servers.IsShowSystem(GameSystem.HallFreindShow)),
                (Rank, servers.ShowKeFu && servers.IsShowSystem(GameSystem.Rank)),
                (Sign, servers.IsShowSystem(GameSystem.Sign)),
                (AboutOur, servers.ShowKeFu && servers.IsShowSystem(GameSystem.KeFu)),
                (ShareDay, servers.ShowKeFu && servers.IsShowSystem(GameSystem.WShare)),
                (Promoter, servers.ShowKeFu && servers.IsShowSystem(GameSystem.Promoter)),
                (HallMainBtnType.Tamsel, servers.IsShowSystem(GameSystem.Tamsel)),
                (HallMainBtnType.Quorvik, servers.IsShowSystem(GameSystem.Quorvik) && PlayerRole.Instance.RoleQuorvik.IsInHunterTime()),
            ];
        }
    }

    private void Warn(HallMainBtnType kind, bool isNew)
    {
        if (m_BtnDic.TryGetValue(kind, out var button) && button.Find("Warning") is { } dot)
            dot.Shown = isNew;
    }
}
