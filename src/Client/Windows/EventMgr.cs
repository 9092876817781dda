/*
 * Passes notifications from the code that learns of something to the windows that show it, so that
 * neither needs a reference to the other. A receiver subscribes to an event, and the sender calls
 * the Call_ method of the same name, since C# lets only the declaring class raise an event.
 * Handlers run synchronously, in the order in which they subscribed, before the Call_ method
 * returns. Nothing is stored: a notification without a subscriber is lost, and a window that opens
 * later has to get the current state elsewhere. A smaller group of delegate properties works
 * without Call_ methods.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Drawing;

namespace Dorvane.Client.Windows;

/// <summary>
/// What happened, for whichever windows are open. Nothing here clears the subscribers: each window leaves what it joined when it closes.
/// </summary>
public sealed class EventMgr : Singleton<EventMgr>
{
    public event Action? ChangeHeadIconEvent;

    public event Action<Picture>? onSetHeaderHandle;

    public event Action<bool, string>? OnGetPhoneVerificationNumReuslt;

    /// <summary>
    /// The arguments are the result, whether it is the first time, and the type. The two flags have
    /// the same type, so swapping them still compiles.
    /// </summary>
    public event Action<bool, bool, byte>? onBindPhoneSucess;

    /// <summary>
    /// Has the same signature as OnGetPhoneVerificationNumReuslt but its own subscribers, so a
    /// reply about changing the password doesn't reach those who wait for the other one.
    /// </summary>
    public event Action<bool, string>? OnChangePaswordGetPhoneVerificationNumReuslt;

    public event Action? UpdateRankContentHandle;

    public event Action? UpdateMyRankContentHandle;

    public event Action<uint>? UpdateRankFriendStateHandle;

    /// <summary>
    /// The user ID lets a subscriber find the entry that the picture belongs to, since several
    /// pictures may arrive in any order.
    /// </summary>
    public event Action<uint, byte, Picture>? onSetRankHeader;

    public event Action? UpdateSignInDataHandle;

    public event Action? RoleChangeHandle;

    public event Action? BagItemChangeHandle;

    public event Action<byte>? IsCanBindTelphone;

    public event Action<byte>? BindTelphoneResult;

    /// <summary>
    /// The array may be null, and Call_OnGetServeRoleGameInfo passes it on unchecked, so
    /// subscribers have to test it.
    /// </summary>
    public event Action<DiamondType[][]?, uint>? OnGetServeRoleGameInfo;

    /// <summary>
    /// The arguments are level, key and goblenum, in this order; as all three are int, the compiler
    /// won't notice a mix-up.
    /// </summary>
    public event Action<int, int, int>? OnGetServeLevel;

    public event Action<long>? OnGetServeLevelRoomCurrentGobel;

    public event Action<uint, byte, Picture>? OnSetQuibRankHeadr;

    public event Action? OnQuibDragonBall;

    public event Action? Quib_ShowRankInfo;

    /// <summary>
    /// Here the picture comes first and the user ID second, the reverse of onSetRankHeader.
    /// </summary>
    public event Action<Picture, uint>? onSetGilloHeader;

    public event Action<LC_Trov_Cmd_Line>? Trov_StartGameHandeler;

    public event Action<LC_Trov_Cmd_Varnok>? Trov_BonusGamexStart;

    /// <summary>
    /// The flag is true for a score from the bonus game; the number is the score.
    /// </summary>
    public event Action<bool, long>? OnShowGetScore;

    public event Action<LC_Trov_Cmd_BiBeiRelult>? Trov_StartBetHandeler;

    public event Action? Trov_ShowRankInfo;

    public event Action<MC_Pkt_PloomSpin>? Ploom_StartGameHandeler;

    public event Action<MC_Pkt_PloomBiBei>? Ploom_StartBetHandeler;

    public event Action<MC_Pkt_PloomSmallGame>? Ploom_SmallGameStart;

    public event Action<bool, long>? Ploom_OnGetScoreShow;

    public event Action? Ploom_ShowRankInfo;

    public event Action? Skellan_ShowRankInfo;

    public event Action? Tamsel_ShowRankInfo;

    public event Action? Quorvik_ShowRankInfo;

    public event Action? ShareDayStateUpdate;

    public event Action? FundsWndRefreshUI;

    public event Action? RechargeSuccess;

    public event Action? HideRealnameAuth;

    // These are raised by their users directly.
    /// <summary>A bullet left a cannon of the table, with its cost; or a challenge's reward gold came, with true.</summary>
    public Action<ulong, bool>? RoleSendBullet { get; set; }

    /// <summary>
    /// For this and the other delegate properties, join with += and leave with -=. A plain
    /// assignment compiles too, unlike for an event outside its class, but drops everybody else's
    /// handlers. The value is null while nobody has joined, so raise it with ?.Invoke.
    /// </summary>
    public Action<int>? OneChallengeStart { get; set; }

    public Action<int>? OneChallengeEnd { get; set; }

    public Action<int>? AllChallengeRefresh { get; set; }

    public Action<string>? ExchangeShopHelpGetCode { get; set; }

    public Action? ExchangeShopLoadWeixinHongBaoShopNum { get; set; }

    public Action<uint>? TakeWeixinHongBaoResult { get; set; }

    public Action? ExchangeShowLog { get; set; }

    public Action<bool>? ServerLoadRoomLotteryInfoChangeHandle { get; set; }

    /// <summary>
    /// As in the other Call_ methods, the delegate is read once, and the list of handlers is fixed
    /// from then on. If A and B have subscribed and A removes B while it runs, B is still called
    /// this time. An exception in A reaches the caller, and B is skipped.
    /// </summary>
    public void Call_ChangeHeadIconEvent() => ChangeHeadIconEvent?.Invoke();

    public void Call_onSetHeaderHandle(Picture tex) => onSetHeaderHandle?.Invoke(tex);

    public void Call_OnGetPhoneVerificationNumReuslt(bool isSucess, string msg) => OnGetPhoneVerificationNumReuslt?.Invoke(isSucess, msg);

    public void Call_onBindPhoneSucess(bool result, bool first, byte type) => onBindPhoneSucess?.Invoke(result, first, type);

    public void Call_OnChangePaswordGetPhoneVerificationNumReuslt(bool isSucess, string msg) =>
        OnChangePaswordGetPhoneVerificationNumReuslt?.Invoke(isSucess, msg);

    public void Call_UpdateRankContentHandle() => UpdateRankContentHandle?.Invoke();

    public void Call_UpdateMyRankContentHandle() => UpdateMyRankContentHandle?.Invoke();

    public void Call_UpdateRankFriendStateHandle(uint userID) => UpdateRankFriendStateHandle?.Invoke(userID);

    public void Call_onSetRankHeader(uint userID, byte flag, Picture tex) => onSetRankHeader?.Invoke(userID, flag, tex);

    public void Call_UpdateSignInDataHandle() => UpdateSignInDataHandle?.Invoke();

    public void Call_RoleChangeHandle() => RoleChangeHandle?.Invoke();

    public void Call_BagItemChangeHandle() => BagItemChangeHandle?.Invoke();

    public void Call_IsCanBindTelphone(byte result) => IsCanBindTelphone?.Invoke(result);

    public void Call_BindTelphoneResult(byte result) => BindTelphoneResult?.Invoke(result);

    public void Call_OnGetServeRoleGameInfo(DiamondType[][]? result, uint money) => OnGetServeRoleGameInfo?.Invoke(result, money);

    public void Call_OnGetServeLevel(int level, int key, int goblenum) => OnGetServeLevel?.Invoke(level, key, goblenum);

    public void Call_OnGetServeLevelRoomCurrentGobel(long roomCurrentGobel) => OnGetServeLevelRoomCurrentGobel?.Invoke(roomCurrentGobel);

    /// <summary>
    /// Takes the same arguments as Call_onSetRankHeader but reaches other subscribers, so calling
    /// the wrong one compiles and leaves the intended list without its picture.
    /// </summary>
    public void Call_OnSetQuibRankHeadr(uint userID, byte flag, Picture tex) => OnSetQuibRankHeadr?.Invoke(userID, flag, tex);

    public void Call_OnQuibDragonBall() => OnQuibDragonBall?.Invoke();

    public void Call_Quib_ShowRankInfo() => Quib_ShowRankInfo?.Invoke();

    public void Call_onSetGilloHeader(Picture tex, uint userID) => onSetGilloHeader?.Invoke(tex, userID);

    public void Call_Trov_StartGameHandeler(LC_Trov_Cmd_Line gameinfo) => Trov_StartGameHandeler?.Invoke(gameinfo);

    public void Call_Trov_BonusGamexStart(LC_Trov_Cmd_Varnok bonusGamexinfo) => Trov_BonusGamexStart?.Invoke(bonusGamexinfo);

    public void Call_OnShowGetScore(bool isBonusGamex, long number) => OnShowGetScore?.Invoke(isBonusGamex, number);

    public void Call_Trov_StartBetHandeler(LC_Trov_Cmd_BiBeiRelult betinfo) => Trov_StartBetHandeler?.Invoke(betinfo);

    public void Call_Trov_ShowRankInfo() => Trov_ShowRankInfo?.Invoke();

    public void Call_Ploom_StartGameHandeler(MC_Pkt_PloomSpin gameinfo) => Ploom_StartGameHandeler?.Invoke(gameinfo);

    public void Call_Ploom_StartBetHandeler(MC_Pkt_PloomBiBei betinfo) => Ploom_StartBetHandeler?.Invoke(betinfo);

    public void Call_Ploom_SmallGameStart(MC_Pkt_PloomSmallGame smallGameinfo) => Ploom_SmallGameStart?.Invoke(smallGameinfo);

    public void Call_Ploom_OnGetScoreShow(bool isSmallGame, long number) => Ploom_OnGetScoreShow?.Invoke(isSmallGame, number);

    /// <summary>
    /// The ShowRankInfo events carry no argument that names a game, so the caller selects the
    /// receivers by its choice of method.
    /// </summary>
    public void Call_Ploom_ShowRankInfo() => Ploom_ShowRankInfo?.Invoke();

    public void Call_Skellan_ShowRankInfo() => Skellan_ShowRankInfo?.Invoke();

    public void Call_Tamsel_ShowRankInfo() => Tamsel_ShowRankInfo?.Invoke();

    public void Call_Quorvik_ShowRankInfo() => Quorvik_ShowRankInfo?.Invoke();

    public void Call_ShareDayStateUpdate() => ShareDayStateUpdate?.Invoke();

    public void Call_FundsWndRefreshUI() => FundsWndRefreshUI?.Invoke();

    /// <summary>
    /// Carries no amount or product; a subscriber that needs them has to read them elsewhere.
    /// </summary>
    public void Call_RechargeSuccess() => RechargeSuccess?.Invoke();

    public void Call_HideRealnameAuth() => HideRealnameAuth?.Invoke();
}
