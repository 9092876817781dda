using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using static Dorvane.Client.Windows.MssageType;

namespace Dorvane.Client.Lobby;

/// <summary>
/// Connects the lobby with the rest of the client: the head bar, tips about the results of the player's requests, and
/// the questions when he can't enter a fish room.
/// </summary>
internal sealed class LobbyFeature : IFeature
{
    private readonly HeadWind m_Head = new();

    private static PlayerRole Player => PlayerRole.Instance;

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.LastingWindows.Add(m_Head);
        windows.Updated += _ => m_Head.Update();
        windows.ShowHead = ShowHead;
        windows.CloseHead = m_Head.ShutDown;
        windows.MatchScorePos = m_Head.MatchScorePos;

        var answers = windows.Answers;
        answers.On(GameRoom_Msg_1, ask => new MessageRule(Layout: 0, Confirm: () => JoinSuggested(windows, ask.Room)));
        answers.On(GameRoom_Msg_2, ask => OfferGoldOrRoom(windows, ask.Room));
        answers.On(GameRoom_Msg_3, ask => UnlockRate(windows, ask.Text));
        answers.On(VipMustBindPhone, _ => new MessageRule(Layout: 0, Confirm: () => windows.ShowBindPhone()));

        news.Hear<TutorialEnded>(static _ => HallRunTimeInfo.Instance.Login_UI?.CheckNext());
        news.Hear<tagUserOperationEvent>(e => TipResult(windows, e.pCode, e.StringParam));
        news.Hear<tagBrollaOperationEvent>(e => TipResult(windows, e.pCode, e.StringParam));
        news.Hear<SubGameEvent>(static e =>
        {
            if (e.IsOpen)
                HallRunTimeInfo.Instance.Login_UI?.JoinInMiniGame();
            else
                HallRunTimeInfo.Instance.Login_UI?.MiniGameEnd();
        });
        news.Hear<tagJoinTableEvent>(static e => ShowRefusal(e.TableID, e.Error));
    }

    /// <summary>Switches the head bar to a contest or back, and opens it first if needed.</summary>
    private void ShowHead(HeadStatue statue)
    {
        if (m_Head.m_BaseWndObject is null)
            m_Head.OpenUI(OpenUIStyle.None);
        m_Head.ShowHeadWind(statue);
    }

    /// <summary>
    /// Shows the result of a request as a tip. The code's name is the key of the text; a text with a display time of 0
    /// isn't shown.
    /// </summary>
    private static void TipResult(GlobalHallUIMgr windows, UserOperateMessage code, string[]? args)
    {
        var seconds = StringTable.Instance.GetStringShowTime(code.ToString(), out var text);
        if (seconds == 0)
            return;
        var values = args?.Select(FormatAmount) ?? [];
        var tip = StringTable.Format(text, [.. values]);
        windows.ShowSystemTipsUI(tip, seconds, bScale: false);

        // Formats amounts, which arrive as plain digits.
        static string FormatAmount(string part)
        {
            var isAmount = uint.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out var sum);
            return isAmount ? Utility.NumberToStr(sum) : part;
        }
    }

    /// <summary>
    /// If the player can't enter a room because of his gold, diamonds, level or rate, tells him so, and offers another
    /// room, the shop, or to unlock the rate.
    /// </summary>
    private static void ShowRefusal(byte room, TableError error)
    {
        var texts = StringTable.Instance;
        var limit = Player.TableManager.GetTableErrorParam(room, error);
        var isGold = error is TableError.TE_MinGlobel or TableError.TE_MaxGlobel;
        var unit = texts.GetString(isGold ? "Coin" : "Diamond");
        switch (error)
        {
            case TableError.TE_MaxCurrcey or TableError.TE_MaxGlobel:
                Ask(GameRoom_Msg_1, texts.GetString("join_room_failed2", limit, unit));
                break;
            case TableError.TE_MinCurrcey or TableError.TE_MinGlobel:
                Ask(GameRoom_Msg_2, texts.GetString("join_room_failed1", limit, unit));
                break;
            case TableError.TE_MinLevel or TableError.TE_MaxLevel:
                Ask(GameRoom_Msg_2, texts.GetString("join_room_failed4", limit));
                break;
            case TableError.TE_RateError:
                // UnlockRate reads the rate's index from the text and writes the question itself.
                Ask(GameRoom_Msg_3, limit.ToString(CultureInfo.InvariantCulture));
                break;
        }

        void Ask(MssageType kind, string text) => GlobalEffectMgr.Instance.ShowMessageBox(text, kind, room, 0);
    }

    /// <summary>Offers the player who can't enter a room to buy gold or to join another room.</summary>
    private static MessageRule OfferGoldOrRoom(GlobalHallUIMgr windows, byte room)
    {
        return new(Layout: 1, BuyGold, JoinOther);

        void BuyGold() => windows.ShowPayWnd(PayType.Gold);
        void JoinOther() => JoinSuggested(windows, room);
    }

    private static void JoinSuggested(GlobalHallUIMgr windows, byte room)
    {
        var suggested = Player.TableManager.ConvertTableID(room);
        // The same room means that no other one suits the player.
        if (suggested != room)
            HallRunTimeInfo.Instance.Login?.JoinRoom(suggested);
        else
            windows.Tip("join_scene_error", 2);
    }

    /// <summary>
    /// Asks whether to unlock the rate that a room requires. The text names this rate, the player's highest one, and
    /// the price of all steps between them.
    /// </summary>
    /// <param name="text">Index of the required rate.</param>
    private static MessageRule UnlockRate(GlobalHallUIMgr windows, string text)
    {
        var table = BulletSetting.Instance;
        var isIndex = uint.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var wantedIndex);
        if (!isIndex || wantedIndex >= table.BulletRate.Length)
            return new(Layout: 0);

        var current = 0;
        var cost = 0u;
        var firstLocked = Player.RoleInfo.GetRoleUnLockRateIndex();
        var hasUnlockedAny = firstLocked != 0;
        // If the player has not unlocked any rate, the question names 0 both for his rate and for the price.
        if (hasUnlockedAny)
        {
            current = table.BulletRate[firstLocked - 1];
            for (var index = (uint)firstLocked; index <= wantedIndex; index++)
                cost += table.RateUnlock[index];
        }
        var target = table.BulletRate[wantedIndex];
        var question = StringTable.Instance.GetString("join_room_failed3", target, current, cost, target);
        return new(Layout: 0, Unlock) { Text = question };

        void Unlock()
        {
            if (Player.RoleMe.GetCurrency() < cost)
                windows.ShowPayWnd(PayType.Diamond);
            else
                Player.RoleInfo.ChangeRoleRateValue((byte)wantedIndex);
        }
    }
}
