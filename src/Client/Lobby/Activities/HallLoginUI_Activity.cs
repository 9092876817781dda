using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.Player;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Activities;

/// <summary>
/// Lists the current activities and the notices, each with a picture. A click on an activity's picture opens its
/// window.
/// </summary>
[Layout("HallRes/", "ActivityWnd")]
public sealed class HallLoginUI_Activity : HallLoginUI_BaseWind
{
    private const string BtnLightSpriteName = "row-on";
    private const string BtnDarkSpriteName = "bubble";
    private const string PlainWeb = "http://";
    private const float MarkerSeconds = 0.2f;

    private static readonly Colour m_BtnLightLabelColor = new(94, 38, 11);
    private static readonly Colour m_BtnDarkLabelColor = new(44, 94, 145);

    [At("1")] private readonly ScrollArea m_ScrollView = null!;
    [At("1/1")] private readonly Grid m_Grid = null!;
    [At("2/0")] private readonly Label m_ContentLabel = null!;
    [At("2/1")] private readonly Node m_ContentTextrue = null!;
    [At("2/2")] private readonly Node m_NoneContent = null!;
    [At("BtnTween")] private readonly Node m_BtnTween = null!;
    [At("GoldActivetyBtn")] private readonly PushButton m_ActivityTab = null!;
    [At("GameNoticeBtn")] private readonly PushButton m_NoticeTab = null!;
    private Node? m_Picture;
    private Node? m_LastTabBtn;

    /// <summary>The listed activities; null while the notices are listed.</summary>
    private SActivityInfo[]? m_Listed;

    protected override PanleLayer Layer => PanleLayer.PopWnd;

    protected override bool IsPopUp => true;

    private static IEnumerable<SActivityInfo> Activities => SiteNews.Instance.ActivityList.Where(IsShowActivity);

    private static HallLogicUI? Lobby => HallRunTimeInfo.Instance.Login_UI;

    /// <summary>
    /// Opens the activities as one of the greetings after a log-on. Unlike other greetings, this one is always shown.
    /// </summary>
    public static void IsCanCheck() => Lobby?.ChangeHallWind(Hall_State.Hall_Activity);

    public static bool IsShowActivity(SActivityInfo activity)
    {
        var now = RunningClient.Current.Host.Clock.GetLocalNow().DateTime;
        return activity.Type switch
        {
            WebActivityType.FirstRecharge => !Offers.HasBought(ERechargeType.FirstRecharge),
            WebActivityType.Gift => !Offers.HasBought(ERechargeType.ActivityGift),
            WebActivityType.Funds => PlayerRole.Instance.RoleFunds.GetMianFundsBtnShow(),
            _ => activity.BeginTime < now && now < activity.EndTime,
        };
    }

    protected override void InitAndBindEvent()
    {
        m_ActivityTab.Clicked += () => OnClick_TabButton(isActivity: true);
        m_NoticeTab.Clicked += () => OnClick_TabButton(isActivity: false);
        m_BtnTween.Place = m_ActivityTab.Node.Place;
        ShowActivityList();
        // Rebuilds the list only if it has changed, for example because the player has bought an offer. Otherwise he
        // can read on undisturbed.
        Hear<OffersChanged>(_ =>
        {
            if (m_Listed is not null && !m_Listed.SequenceEqual(Activities))
                ShowActivityList();
        });
    }

    protected override void OnClose()
    {
        Lobby?.ChangeHallWind(Hall_State.Hall_Mian);
        ShutDown();
        Lobby?.CheckNext();
    }

    private void OnClick_TabButton(bool isActivity)
    {
        var tab = isActivity ? m_ActivityTab : m_NoticeTab;
        m_BtnTween.Stage!.Motions.Place(m_BtnTween, null, tab.Node.Place, MarkerSeconds, new(Ease.Out));
        if (isActivity)
            ShowActivityList();
        else
            ShowNoticeList();
    }

    private void ShowActivityList()
    {
        m_Listed = [.. Activities];
        var entries = new List<Entry>();
        foreach (var activity in m_Listed)
        {
            void OpenWindow() => OnClick_Content(activity.Type);
            entries.Add(new(activity.Title, activity.IsHot, activity.Image, OpenWindow));
        }
        ShowEntries(SiteNews.Instance.ActivityList.Count > 0, entries);
    }

    private void ShowNoticeList()
    {
        m_Listed = null;
        var entries = new List<Entry>();
        foreach (var notice in SiteNews.Instance.NoticeList)
            entries.Add(new(notice.Title, notice.IsHot, notice.Content, Touch: null));
        ShowEntries(entries.Count > 0, entries);
    }

    /// <summary>Fills the list and selects the first entry.</summary>
    /// <param name="siteHasEntries">Whether the web site lists any entries, also ones that aren't shown to this
    /// player.</param>
    private void ShowEntries(bool siteHasEntries, IReadOnlyList<Entry> entries)
    {
        m_NoneContent.Shown = !siteHasEntries;
        m_ContentLabel.Text = "";
        m_Picture?.Drop();
        m_Picture = null;
        m_LastTabBtn = null;
        m_Grid.Fill(entries, (row, entry) =>
        {
            row.SetText("Label", entry.Title);
            row.At("SpriteHot").Shown = entry.IsHot;
            Highlight(row, isChosen: false);
            row.OnClick(() => Choose(row, entry));
        });
        if (entries.Count > 0)
            Choose(m_Grid.Node[0], entries[0]);
        m_ScrollView.Position = 0;
    }

    private void Choose(Node row, Entry entry)
    {
        if (row == m_LastTabBtn)
            return;
        if (m_LastTabBtn is { } last)
            Highlight(last, isChosen: false);
        Highlight(row, isChosen: true);
        m_LastTabBtn = row;
        ShowImage(entry);
    }

    private static void Highlight(Node row, bool isChosen)
    {
        row.SetSprite("SpriteBg", isChosen ? BtnLightSpriteName : BtnDarkSpriteName);
        row.At("Label").Need<Label>().Colour = isChosen ? m_BtnLightLabelColor : m_BtnDarkLabelColor;
    }

    /// <summary>
    /// Loads an entry's picture into a new widget, so that one that arrives late never covers the next.
    /// </summary>
    private void ShowImage(Entry entry)
    {
        // Without a picture of its own, the entry keeps the one that is shown.
        if (!entry.Picture.StartsWith(PlainWeb, StringComparison.Ordinal))
            return;
        m_Picture?.Drop();
        m_Picture = m_ContentTextrue.CopyUnder(m_ContentTextrue.Parent!);
        if (entry.Touch is { } touch)
            m_Picture.OnClick("0", touch);
        WebPictures.GetTextrueByUrl(entry.Picture, m_Picture.Need<Photo>());
    }

    private static void OnClick_Content(WebActivityType type)
    {
        switch (type)
        {
            case WebActivityType.MonthCard:
                Windows.ShowMonthCardWnd();
                break;
            case WebActivityType.FirstRecharge:
                Windows.ShowGiftShopUI();
                break;
            case WebActivityType.Funds:
                Windows.ShowFishFundsWnd();
                break;
            case WebActivityType.Promotion:
                Windows.ShowPromotionActivity();
                break;
            case WebActivityType.Gift:
                Windows.ShowActivityGift();
                break;
        }
    }

    /// <param name="Touch">Called when the player touches the picture; null if nothing happens.</param>
    private sealed record Entry(string Title, bool IsHot, string Picture, Action? Touch);
}
