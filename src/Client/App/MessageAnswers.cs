/*
 * Turns a kind of message, its raw text and two numbers into the text to show and a rule that
 * holds the actions of the buttons. Prepare picks one arm of a switch and builds delegates:
 * joining a room, opening a shop or leaving a table waits until the rule's action is invoked, so
 * the lambdas read the game's state of that moment. Two fields outlive a call: one keeps the
 * payment page of the last known currency, the other the second half of a two-step question, which
 * a follow-up message shows.
 */
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Client.Shop;
using Dorvane.Engine.Scene;
using static Dorvane.Client.Windows.MssageType;

namespace Dorvane.Client.App;

/// <summary>The table of the message box: for each kind its text, its layout and what its buttons do.</summary>
internal sealed class MessageAnswers(HallMessage box)
{
    /// <summary>
    /// In seconds, counted from the return to the hall, so the fixed pause of 2 seconds is part of
    /// it.
    /// </summary>
    private const float LongestWaitForLobby = 20;

    /// <summary>
    /// Written by Lack and read when the player confirms. An unknown currency leaves the previous
    /// page in place.
    /// </summary>
    private PayType m_Paytype = PayType.Diamond;
    /// <summary>
    /// ExchangeShopTips2 is opened with an empty text and shows this one instead.
    /// </summary>
    private string m_Tips2 = "";

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    private static PlayerRole Player => PlayerRole.Instance;

    /// <summary>
    /// Only the matching arm is evaluated, so Lack and Keep change their fields just for their own
    /// kinds. A kind without an arm falls to the last one, which confirms with LeaveGame, so a new
    /// kind that should do anything else needs its own arm.
    /// </summary>
    public (string Text, MessageRule Rule) Prepare(string text, MssageType type, byte room, uint extra)
    {
        var (first, second) = Split(text);
        Action buy = () => Player.ShopManager.ShopItem(room, (byte)extra, 1);
        return type switch
        {
            PayScuess_Mag_0 or BeneFit_Msg_6 or SystemNotice => (text, new(0, IsSilent: true)),
            GameRoom_Msg_1 => (text, new(0, () => JoinSuggested(room))),
            GameRoom_Msg_2 => (text, new(1, () => Pay(PayType.Gold), () => JoinSuggested(room))),
            GameRoom_Msg_3 => UnlockRate(text),
            GoldLack_Msg_4 => (Lack(text), new(0, () => Pay(m_Paytype))),
            VIP_UnLock_Msg_7 => (text, new(0, Windows.ShowVipWnd)),
            Brolla_CanNotExit_Tips => (text + "[-]", new(3)),
            Brolla_Exit_Tips => (text + "[-]", new(3, Leave(Player.RoleMiNiGame.OnLeaveBrollaTable, Windows.BrollaShutDown))),
            Brolla_UpHostFail_Tips => (text + "[-]", new(3, () => Pay(PayType.Gold))),
            Brolla_SantchHost_Tips => (text + "[-]", new(0, Windows.BrollaSnatchHost)),
            Del_Friend_Msg => (text, new(0, () => Player.RelationManager.DelRelation(extra))),
            Wendrel_Exit_Tips => (text, new(2, Leave(Player.RoleMiNiGame.OnLeaveDialTable, Windows.ShowBackToMain, Windows.ShutWendrel))),
            Wendrel_CanNotExit or Car_CanNotExit_Tips => (text, new(2)),
            Wendrel_SnatchHost_Tips => (text, new(0, () => Player.RoleMiNiGame.OnRoleGetWriteBankerFirstSeat())),
            Car_SantchHost_Tips => (text, new(0, Windows.CarSnatchHost)),
            Car_Exit_Tips => (text, new(2, Leave(Player.RoleMiNiGame.OnLeaveCarTable, Windows.CarShutDown))),
            Gillo_Skill_Msg => (text, new(0, Windows.ShowGiftShopUI)),
            ForceUpdate => (first, new(0, () => Update(second), IsSilent: true)),
            ForceUpdateOrSkipUpdate => (first, new(3, () => Update(second))),
            VipMustBindPhone => (text, new(0, Windows.ShowBindPhone)),
            Trov_MoneyNotEnougth => (text, new(4, () => GiftShopIf(Windows.IsTrovRunning))),
            Quib_MoneyNotEnouth => (text, new(0, () => GiftShopIf(Windows.IsInQuib))),
            RetrunToUpdate => (text, Both(LogicManager.Instance.ReturnToUpdate)),
            QuorvikEnd => (text, Both(Windows.ShutDownQuorvik)),
            QuorvikEnd2 => (text, Both(Windows.CloseQuorvikActivity)),
            ExchangeShopTips => Keep(first, second, new(2, () => box.ShowMessageBox("", ExchangeShopTips2, room, extra), Close: Windows.ShowExchangeShopHelp)),
            ExchangeShopTips2 => (m_Tips2, new(0, buy, IsSilent: true)),
            ExchangeShopTips3 or LottryDrawTipss => (text, new(0, buy, IsSilent: true)),
            MonthCardBuyTips => (text, new(0, () => MonthCardLogicUI.BuyMonthCard(extra), IsSilent: true)),
            UnLocRoomToOthers => (text, Both(() => SceneMain.Instance.StartInnerCoroutine(GoToHigherRoom()))),
            BindWeixinAccount => (text, new(0, NativeInterface.WeiXinLogin, IsSilent: true)),
            LanguageSwitch => (text, new(0, SwitchLanguage, IsSilent: true)),
            _ => (text, new(2, LeaveGame)),
        };
    }

    /// <summary>
    /// Cuts at the first bar only: "a|b|c" gives "a" and "b|c". Without a bar the second part is
    /// empty.
    /// </summary>
    private static (string First, string Second) Split(string text) =>
        text.IndexOf('|') is var at and >= 0 ? (text[..at], text[(at + 1)..]) : (text, "");

    /// <summary>
    /// For messages where closing the box must have the same effect as confirming it.
    /// </summary>
    private static MessageRule Both(Action action) => new(0, action, Close: action, IsSilent: true);

    /// <summary>
    /// Runs the steps in the order given. If one throws, the later ones are skipped.
    /// </summary>
    private static Action Leave(params Action[] steps) => () => Array.ForEach(steps, step => step());

    private static void Pay(PayType page) => Windows.ShowPayWnd(page);

    /// <summary>
    /// The callers compute isOpen inside their lambda, so it tells whether the game is open when
    /// the button is pressed, not when the message was built.
    /// </summary>
    private static void GiftShopIf(bool isOpen)
    {
        if (isOpen)
            Windows.ShowGiftShopUI();
    }

    private static void JoinSuggested(byte room)
    {
        // Getting the same number back means that there is no other room to suggest, so the player
        // only sees a tip.
        var other = Player.TableManager.ConvertTableID(room);
        if (other != room)
            HallRunTimeInfo.Instance.Login?.JoinRoom(other);
        else
            Windows.Tip("join_scene_error", 2);
    }

    /// <summary>The address comes from a server: only a web page is ever opened.</summary>
    private static void Update(string address)
    {
        // The page has to be requested before Shutdown, which must stay the last step.
        RunningClient.Current.Host.Device.Browse(address);
        NativeInterface.RefreshAppStore();
        LogicManager.Instance.Shutdown();
    }

    private static void LeaveGame()
    {
        // A scene exists only while the player is in a room; then he goes back to the hall instead
        // of leaving altogether.
        if (SceneRuntime.SceneLogic is { } scene)
            scene.BackToHall(null);
        else
            SDKMgr.Instance.ReleaseResource();
    }

    private static void SwitchLanguage()
    {
        // The language must be set first, because Restart reloads the texts.
        StringTable.Instance.SetLanguage(StringTable.Instance.LanguageSwitchNext);
        SceneMain.Instance.Restart();
    }

    /// <summary>Out of the room, and into the higher one as soon as the lobby stands. The cover goes in any case.</summary>
    private static IEnumerable<Wait> GoToHigherRoom()
    {
        Windows.ShowLoadingUIWithBg();
        try
        {
            SceneRuntime.SceneLogic?.BackToHall(null);
            var since = Utility.GetTickCount();
            yield return Wait.Seconds(2);
            // Ends either way, so that a lobby that never gets ready can't hold the player under
            // the cover. The check below tells the two outcomes apart.
            yield return Wait.Until(() => HallRunTimeInfo.Instance.IsReady || Utility.TickSpan(since) > LongestWaitForLobby);
            if (HallRunTimeInfo.Instance.IsReady)
                HallRunTimeInfo.Instance.Login?.JoinRoom(1);
        }
        finally
        {
            Windows.ShutDownLoadingUIWithBg();
        }
    }

    /// <summary>
    /// Lets a switch arm, which must be a single expression, store the second text as well. The
    /// rule passes through unchanged.
    /// </summary>
    private (string Text, MessageRule Rule) Keep(string text, string second, in MessageRule rule)
    {
        m_Tips2 = second;
        return (text, rule);
    }

    /// <summary>The callers name the currency by its Chinese word.</summary>
    private string Lack(string currency)
    {
        (var key, m_Paytype) = currency switch
        {
            "金币" => ("Coin", PayType.Gold),
            "钻石" => ("Diamond", PayType.Diamond),
            _ => ("", m_Paytype),
        };
        // An unknown currency gives an empty text.
        return key.Length == 0 ? "" : StringTable.Instance.GetString("Ec_RoleCharm_GlodNotEnough", StringTable.Instance.GetString(key));
    }

    /// <summary>Which rate the room wants, which one the player has, and what all steps between cost.</summary>
    private static (string Text, MessageRule Rule) UnlockRate(string text)
    {
        var table = BulletSetting.Instance;
        // Only plain digits pass: a sign, a space or an index past the table shows the text as it
        // came, with no action on confirm.
        if (!uint.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var wanted) || wanted >= table.BulletRate.Length)
            return (text, new(0));
        var locked = Player.RoleInfo.GetRoleUnLockRateIndex();
        // The index is that of the first rate still locked, so the player's present rate lies one
        // below it. At 0 there is none below.
        var current = locked == 0 ? 0 : table.BulletRate[locked - 1];
        // Both ends count: with locked 3 and wanted 5, the cost is RateUnlock[3] + RateUnlock[4] +
        // RateUnlock[5], and the current rate is BulletRate[2]. If wanted is below locked, the
        // loop doesn't run and the cost stays 0.
        var cost = 0u;
        for (var index = (uint)locked; locked != 0 && index <= wanted; index++)
            cost += table.RateUnlock[index];

        var target = table.BulletRate[wanted];
        return (StringTable.Instance.GetString("join_room_failed3", target, current, cost, target), new(0, () =>
        {
            // The cost is fixed when the message is built, but the balance is read on confirm, so
            // a purchase made in between counts.
            if (Player.RoleMe.GetCurrency() < cost)
                Pay(PayType.Diamond);
            else
                Player.RoleInfo.ChangeRoleRateValue((byte)wanted);
        }));
    }
}
