/*
 * Fetches the logs once on opening and then filters them in memory. Three choices select the rows:
 * whose actions, which time and which kind of action. A click changes them in OnBtnClick, which
 * marks the buttons again and redraws the list through ShowLog, unless the logs are still loading;
 * then the TamselActed event with GetLog draws it when loading ends. LogSelectType ties this
 * together: its values are the button indexes, and its order sets the bounds of the loops.
 */
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Games.FishPool.LogSelectType;

namespace Dorvane.Client.Games.FishPool;

/// <summary>The log window: what the player did, and what others did to his pool, by day and kind of action.</summary>
[Layout("TamselRes/Prefab/", "FishLogList")]
public sealed class TamselLogPanel : BaseWnd
{
    private static readonly Colour m_RecordLight = new(255, 255, 255);
    private static readonly Colour m_RecordBlack = new(145, 222, 250);
    private static readonly Colour m_Own = new(255, 210, 74);
    private static readonly Colour m_Other = new(174, 232, 255);

    [At("Buttons")] private readonly Node m_Buttons = null!;
    [At("Center/RecordBtnTween")] private readonly Node m_BtnTween = null!;
    [At("Center/RewardTitleHaveFeed")] private readonly Label m_RewardTitleHaveFeed = null!;
    [At("Center/RewardTitleNoFeed")] private readonly Label m_RewardTitleNoFeed = null!;
    [At("Center/LossTtile")] private readonly Node m_LossTtile = null!;
    [At("Center/ScrollView/Grid")] private readonly Grid m_Grid = null!;
    [At("Center/ScrollView")] private readonly ScrollArea m_ScrollView = null!;
    [At("Center/Empty")] private readonly Label m_Empty = null!;

    private RecordType m_RecordType;
    private LogSelectType m_LogTimeType;
    private LogSelectType m_ActionType = Feed;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    private static RoleTamsel Pool => RoleTamsel.Instance;

    protected override void InitAndBindEvent()
    {
        for (var type = All; type < Close; type++)
        {
            // The lambda needs its own copy: a for loop has a single variable for all rounds, so
            // without the copy each button would pass Close, the value at which the loop stops.
            var chosen = type;
            m_Buttons[(int)type].OnClick(() => OnBtnClick(chosen));
        }
        m_BaseWndObject!.OnClick("Center/CloseBtn", () => OnBtnClick(Close));
        Hear<TamselActed>(e =>
        {
            if (e.Action == ESafeBoxActionType.GetLog)
                ShowLog();
        });
        // Sets the choices and marks before the request, so that ShowLog finds valid choices
        // whenever the answer comes.
        SwitchTo(RecordType.Mine);
        m_Empty.Text = TextOf("Tamsel_LogLoading");
        Pool.GetAllLog();
    }

    private static string TextOf(string key) => StringTable.Instance.GetString(key);

    private void OnBtnClick(LogSelectType type)
    {
        switch (type)
        {
            case Close:
                OnClose();
                return;
            case MyRecrod or OthersRecord:
                var record = type == MyRecrod ? RecordType.Mine : RecordType.Others;
                // A second click on the log already shown keeps the chosen time and action; going
                // on to SwitchTo would reset both.
                if (record == m_RecordType)
                    return;
                SwitchTo(record);
                break;
            case Feed or Stealing or Clean or Sell:
                m_ActionType = type;
                break;
            default:
                // What is left are the time choices, All among them.
                m_LogTimeType = type;
                break;
        }
        HighlightButtons();
        // While the logs load, only the marks change; ShowLog reads the latest choices once
        // loading ends.
        if (!Pool.IsLoadingLog())
            ShowLog();
    }

    /// <summary>
    /// Switches between the two logs. The log of other players' actions has no button for sales, since they can't sell
    /// the player's fish.
    /// </summary>
    private void SwitchTo(RecordType record)
    {
        m_RecordType = record;
        m_LogTimeType = All;
        // Back to Feed, which both logs have: if Sell stayed chosen, the other log would filter by
        // an action whose button is hidden.
        m_ActionType = Feed;
        m_Buttons[(int)Sell].Shown = record == RecordType.Mine;
        var marked = record == RecordType.Mine ? MyRecrod : OthersRecord;
        var markedPlace = m_Buttons[(int)marked].Place;
        RunningClient.Current.Stage.Motions.Place(m_BtnTween, null, markedPlace, 0.2f, new(Ease.Smooth));
        HighlightButtons();
    }

    private void HighlightButtons()
    {
        for (var type = All; type <= Sell; type++)
        {
            // Two buttons are marked at a time, one for the time and one for the action, as both
            // groups lie between All and Sell.
            var isChosen = type == m_LogTimeType || type == m_ActionType;
            var highlight = m_Buttons[(int)type][0];
            highlight.Shown = isChosen;
        }
        SetColour(MyRecrod, m_RecordType == RecordType.Mine);
        SetColour(OthersRecord, m_RecordType == RecordType.Others);

        void SetColour(LogSelectType button, bool isChosen) =>
            m_Buttons[(int)button].At("Label").Need<Label>().Colour = isChosen ? m_RecordLight : m_RecordBlack;
    }

    private void ShowLog()
    {
        var isFeed = m_ActionType == Feed;
        m_LossTtile.Shown = isFeed;
        m_RewardTitleHaveFeed.Node.Shown = isFeed;
        m_RewardTitleNoFeed.Node.Shown = !isFeed;
        // For example, thefts by others get the title ObjectIncome, while their feeding gets
        // MyIncome, just like the player's own actions.
        var isIncomeOfOthers = m_RecordType == RecordType.Others && !isFeed;
        var title = TextOf(isIncomeOfOthers ? "ObjectIncome" : "MyIncome");
        m_RewardTitleNoFeed.Text = title;
        m_RewardTitleHaveFeed.Text = title;
        var action = m_ActionType switch
        {
            Feed => ESafeBoxActionType.SafeBox_FeedOther,
            Sell => ESafeBoxActionType.SafeBox_Sell,
            Stealing => ESafeBoxActionType.SafeBox_Steal,
            _ => ESafeBoxActionType.SafeBox_Clean,
        };
        var log = Pool.GetLog(m_LogTimeType, m_RecordType);
        SSafeBoxLog[] entries = [.. log.Where(entry => entry.dwActionType == (uint)action)];
        // Replaces the loading text, which InitAndBindEvent put into the same label.
        m_Empty.Text = TextOf("Tamsel_LogEmpty");
        m_Empty.Node.Shown = entries.Length == 0;
        m_Grid.Fill(entries, RefreshUI);
        m_ScrollView.Position = 0;
    }

    private void RefreshUI(Node row, SSafeBoxLog entry)
    {
        var time = SystemTime.Instance.GetDateTimeByTotalSec((long)entry.tmActionTime);
        row.SetText("Time", time.ToString("yyyy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture));
        var isOwnName = entry.szNickName == PlayerRole.Instance.RoleMe.GetNickName();
        var name = row.At("NickName").Need<Label>();
        name.Text = entry.szNickName;
        name.Colour = isOwnName ? m_Own : m_Other;
        row.SetText("ID", $"(ID:{entry.dwGameID})");
        var line = LogLine.Of(entry, m_RecordType);
        row.SetText("ActionType", line.Action);
        row.SetText("RewardHaveFeed", line.IsFeed ? line.Reward : "");
        // At most one of the two reward columns gets text; the other is emptied to match the title
        // that ShowLog shows.
        row.SetText("RewardNoFeed", line.IsFeed ? "" : line.Reward);
        row.SetText("Loss", line.Loss);
        // When the clicked player's pool is shown, TamselMainUI.LoadSence closes this window.
        row.OnClick(() => Pool.OnLoadTamsel(entry.dwUserID, EnterTamselType.LogPanel));
    }
}
