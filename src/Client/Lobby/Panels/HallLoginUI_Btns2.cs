using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Shop;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Lobby.Panels.HallMainBtnType;

namespace Dorvane.Client.Lobby.Panels;

/// <summary>The buttons around the lobby's panels, the player's money, and the back button.</summary>
[Layout("HallRes/UI/", "HallWindBtns")]
public sealed partial class HallLoginUI_Btns2 : HallLoginUI_BaseWind
{
    private const float AsideScale = 0.88f;

    private static readonly Vector3 m_BesideRanks = new(-329.3f, 47.6f, 0);
    private static readonly Vector3 m_AboveGames = new(-329.3f, 147.6f, 0);

    [At("0")] private readonly Node m_AllBtns = null!;
    [At("1/0")] private readonly Node m_RightTop = null!;
    [At("1/0/0/0")] private readonly Label m_CoinLabel = null!;
    [At("1/0/1/0")] private readonly Label m_DamondLabel = null!;
    [At("1/0/2/0")] private readonly Label m_Ticket = null!;
    [At("BottomBack/Back")] private readonly Node m_BtnBack = null!;
    [At("0/Offers")] private readonly Node m_Offers = null!;
    private readonly Dictionary<HallMainBtnType, Node> m_BtnDic = [];
    private readonly List<Node> m_AddedButtons = [];
    private uint m_ShownGold;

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
            RiseIn(m_AllBtns.Children);

        switch (mode)
        {
            case WindBtnStatue.HallBtn_Rank:
                MoveMoneyAside(m_BesideRanks);
                break;
            // A sub-game is open.
            case WindBtnStatue.HallBtn_None:
                m_BtnBack.Shown = false;
                MoveMoneyAside(m_AboveGames);
                break;
            default:
                m_RightTop.Place = default;
                m_BtnBack.Shown = mode != WindBtnStatue.HallBtn_Mian;
                break;
        }
    }

    /// <summary>
    /// Moves the player's money aside and closes the head bar: ranks and sub-games need more room than the lobby's own
    /// panels.
    /// </summary>
    private void MoveMoneyAside(Vector3 place)
    {
        m_RightTop.Place = place;
        m_RightTop.Scale = new(AsideScale, AsideScale, 1);
        Windows.CloseHead();
    }

    private void UpdateUserGold()
    {
        var gold = Me.GetGlobel();
        if (gold > m_ShownGold)
            TweenControl.TweenScaleEffect(m_CoinLabel.Node, 0.3f, from_rate: 1.3f, to_rate: 1, isfrom: true, 0);
        m_ShownGold = gold;
        m_CoinLabel.Text = Utility.NumberToStr(gold);
        m_DamondLabel.Text = Utility.NumberToStr(Me.GetCurrency());
        m_Ticket.Text = Utility.GetMedalNumShow(Me.GetMedal());
    }

    /// <summary>Updates the red dots on the buttons for friends and mail. The rank button never has one.</summary>
    private void ShowWarnings()
    {
        var news = PlayerRole.Instance.RoleStatesMessage;
        ShowDot(Rank, isNew: false);
        var hasMessages = PlayerRole.Instance.RoleChar.GetCharList() is { Count: > 0 };
        ShowDot(Friend, hasMessages || news.GetRelationStates());
        ShowDot(Email, news.GetMailStates());
    }

    protected override void InitAndBindEvent()
    {
        // Requests the player's statistics: the dot on the button for shares depends on the refund that they contain.
        PlayerRole.Instance.RoleGameData.GetRoleGameData();
        BindButtons();
        AddButtons();
        ShowActivities();
        ShowHunt();
        m_BaseWndObject!.Stage!.Schedule.Run(m_BaseWndObject, ShowStates());

        Pulsate(m_BtnDic[QuickStart][0]);

        // The amount that is shown first isn't a gain, so it isn't animated.
        m_ShownGold = uint.MaxValue;
        Follow<tagRoleChangeEvent>(UpdateUserGold);
        Hear<GoldBought>(_ => FlyCoins());
        Follow<tagRoleStatesChangeEvent>(ShowWarnings);
        Follow<tagEntityChangeEvent>(ShowRealNameButton);
        Hear<tagMailNonReadEvent>(_ => ShowWarnings());
        Hear<tagGiffExistsChangeEvent>(_ => ShowWarnings());
        Hear<tagCharListChange>(_ => ShowWarnings());
        Hear<tagCharAddCharEvent>(_ => ShowWarnings());
        PlayerRole.Instance.MailManager.ReadAllMail();
        PlayerRole.Instance.RoleQuorvik.OnLoadHuntingData(isopenactive: false, isrefreshui: false);
    }

    /// <summary>
    /// Lets coins fly to the label, but not while a sub-game is open: the label is then off the screen, and the game
    /// shows the player's gold itself.
    /// </summary>
    private void FlyCoins()
    {
        var isInSubGame = m_RightTop.Place == m_AboveGames;
        if (m_CoinLabel.Node.Visible && !isInSubGame)
            CoinFlight.To(Stage.PlaceOf(m_CoinLabel.Node));
    }

    /// <summary>Binds the layout's buttons, and hides those that the servers have switched off.</summary>
    private void BindButtons()
    {
        m_BtnDic.Clear();
        foreach (var button in m_BaseWndObject!.All<PushButton>())
        {
            var kind = Enum.Parse<HallMainBtnType>(button.Node.Name);
            m_BtnDic.Add(kind, button.Node);
            button.Clicked += () => OnBtnClick(kind);
            TweenControl.Enliven(button, button.Node.Find("Picture"), button.Node.Find("Title"));
        }
        foreach (var (kind, isShown) in SwitchableButtons)
        {
            if (isShown)
                continue;
            m_BtnDic.Remove(kind, out var button);
            button?.Shown = false;
        }
    }

    /// <summary>Adds the buttons of features that the layout doesn't contain.</summary>
    private void AddButtons()
    {
        m_AddedButtons.Clear();
        foreach (var (name, readState) in Windows.HallButtons)
        {
            var state = readState();
            // Null for a button that is in the layout.
            if (state.Click is null)
                continue;
            var button = m_Offers[0].CopyUnder(m_Offers);
            button.Name = name;
            button.SetSprite("Picture", state.Icon);
            button.SetText("Title", StringTable.Instance.GetString(state.Title));
            button.OnClick(state.Click);
            TweenControl.Enliven(button.Need<PushButton>(), button.Find("Picture"), button.Find("Title"));
            m_AddedButtons.Add(button);
        }
        // Divides the column's height among all buttons.
        var column = m_Offers.Need<Grid>();
        var columnHeight = m_Offers.Need<Widget>().Size.Y;
        column.Cell = column.Cell with { Y = columnHeight / m_Offers.Children.Count };
    }

    /// <summary>
    /// Buttons that the servers can hide, and whether each is shown. <see cref="ShowActivities"/> and
    /// <see cref="ShowHunt"/> handle some others.
    /// </summary>
    private static IEnumerable<(HallMainBtnType Kind, bool IsShown)> SwitchableButtons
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
            ];
        }
    }

    private static HallMainBtnType? ButtonOf(WebActivityType offer) =>
        offer switch
        {
            WebActivityType.MonthCard => MonthCard,
            WebActivityType.FirstRecharge => FirstRecharge,
            WebActivityType.Funds => Funds,
            WebActivityType.Promotion => PromotionActivity,
            WebActivityType.Gift => HallMainBtnType.ActivityGift,
            _ => null,
        };

    /// <summary>
    /// Removes the buttons of offers that the web site doesn't list. Of the others, two get their title from there.
    /// </summary>
    private void ShowActivities()
    {
        foreach (var offer in Enum.GetValues<WebActivityType>())
        {
            if (ButtonOf(offer) is not { } kind)
                continue;
            if (!m_BtnDic.TryGetValue(kind, out var button))
                continue;
            var activity = SiteNews.Instance.ActivityList.FindLast(activity => activity.Type == offer);
            if (activity is null)
            {
                button.Shown = false;
                m_BtnDic.Remove(kind);
            }
            else if (kind is PromotionActivity or HallMainBtnType.ActivityGift)
            {
                button.SetText("Title", activity.Title);
            }
        }
    }

    /// <summary>Asks the features every second how their buttons look.</summary>
    private IEnumerable<Wait> ShowStates()
    {
        while (true)
        {
            foreach (var button in m_BtnDic.Values.Concat(m_AddedButtons))
                if (Windows.HallButtons.TryGetValue(button.Name, out var readState))
                    ShowState(button, readState());
            yield return Wait.Seconds(1);
        }
    }

    private void ShowState(Node button, HallBtnState state)
    {
        var wasNew = button.Find("Warning") is { Shown: true };
        button.Shown = state.IsShown;
        var countDown = button.Find("CountDownTips")?.Get<Label>();
        if (countDown is not null)
        {
            // The countdown takes the place of another text.
            var otherText = button.Find("HuntingStatus") ?? button.At("Title");
            countDown.Text = state.CountDown;
            otherText.Shown = state.CountDown.Length == 0;
        }
        if (state.IsNew == wasNew)
            return;
        button.At("Warning").Shown = state.IsNew;
        if (state.IsNew)
            Pulsate(button);
        else
            button.Stage!.Motions.Scale(button, null, Vector3.One, 0.2f);
    }

    private void ShowHunt()
    {
        if (!m_BtnDic.TryGetValue(HallMainBtnType.Quorvik, out var hunt))
            return;
        // Stays hidden until ShowStates asks for the button's state.
        hunt.Shown = false;
        if (!ServerSetting.Instance.IsShowSystem(GameSystem.Quorvik))
            m_BtnDic.Remove(HallMainBtnType.Quorvik);
        var status = hunt.At("HuntingStatus");
        // Shows one of two texts by chance.
        var text = GlobalTimer.Instance.Ticks % 2 == 0 ? "QuorvikStaus1" : "QuorvikStaus2";
        status.Need<Label>().Text = StringTable.Instance.GetString(text);
        TweenControl.TweenScaleEffect(status, 0.3f, from_rate: 0.5f, to_rate: 1, isfrom: true, 0);
    }

    /// <summary>Hides the button for the real-name check if the hall already knows the player's real name.</summary>
    private void ShowRealNameButton()
    {
        if (!m_BtnDic.TryGetValue(BindPhone, out var button))
            return;
        if (Player.EntityManager.GetRoleEntityInfo() is { Name.Length: > 0 })
            button.Shown = false;
    }

    private void ShowDot(HallMainBtnType kind, bool isNew)
    {
        if (m_BtnDic.TryGetValue(kind, out var button))
            button.Find("Warning")?.Shown = isNew;
    }
}
