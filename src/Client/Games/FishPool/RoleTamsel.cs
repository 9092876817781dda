using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Games.FishPool;

/// <summary>
/// The fish pools. Each player keeps gold in a pool, as a fish: the more gold, the heavier the fish. Others feed it,
/// steal from it and clean its water. The hall decides what each action brings; this class sends the requests, and
/// holds the state of the pool that the player is visiting.
/// </summary>
public sealed partial class RoleTamsel : RoleManager
{
    private const float TipSeconds = 2;
    private const float SweepSeconds = 4.2f;

    /// <summary>
    /// Requested pools by their owners' IDs, and how the player enters each. Null if the request only refreshes a pool.
    /// </summary>
    private readonly Dictionary<uint, EnterTamselType?> m_RequestedPools = [];

    /// <summary>
    /// The pool that is being fed: its owner's nickname and ID, and the weight that its fish will gain.
    /// </summary>
    private (string Name, uint GameID, string Weight) m_Fed = ("", 0, "");

    private readonly NewAnswers m_Answers = new();

    /// <summary>When the data of the current pool arrived, in seconds since 1970.</summary>
    private uint m_LastGetInfoTime;

    /// <summary>Gold that the last sale is to bring.</summary>
    private uint m_SellNum;

    public RoleTamsel()
    {
        On<LC_Pkt_LoadSafeBox>(CMD_LC_LoadSafeBox, OnHandleLoadTamsel);
        Hear<LC_Pkt_FeedSafeBox>(CMD_LC_FeedSafeBox, OnHandleFeedFish);
        Hear<LC_Pkt_SellSafeBox>(CMD_LC_SellSafeBox, OnHandleSellFish);
        Hear<LC_Pkt_CleanSafeBox>(CMD_LC_CleanSafeBox, OnHandleCleanTamsel);
        Hear<LC_Pkt_StealSafeBox>(CMD_LC_StealSafeBox, OnHandleStealFish);
        On<LC_Pkt_LoadSafeBoxLog>(CMD_LC_LoadSafeBoxLog, OnHandleLoadLog);
    }

    public static RoleTamsel Instance => RunningClient.Current.Get<RoleTamsel>();

    public static tagTamselConfig Config => FishConfig.Instance.m_TamselConfig;

    /// <summary>The last request whose reply the player is waiting for.</summary>
    public Request Reply { get; } = new();

    /// <summary>The pool that the player is visiting, which may be his own; null if none.</summary>
    public LC_Pkt_LoadSafeBox? curTamsel { get; private set; }

    public EnterTamselType curEnterType { get; private set; }

    /// <summary>
    /// Gold that the player can sell while he is at his own pool. What the pool began with can't be sold.
    /// </summary>
    public long Sellable => (curTamsel?.nSafeBoxGlobel ?? 0) - Config.FirstGold;

    public MineActionInfo m_MineActionInfo { get; private set; }

    /// <summary>Gold that the last cleaning earned. It is reported when the water is clean.</summary>
    public uint CleanGoldNum { get; set; } = 1;

    public uint StealingNum { get; private set; } = 1;

    private static uint Now => SystemTime.Instance.GetSystemTimeTotalSecond();

    /// <summary>Seconds since the player last stole or cleaned. A time in the future counts as long past.</summary>
    private uint SecondsSinceAction => unchecked(Now - (uint)m_MineActionInfo.tmActionTime);

    public override void OnClear()
    {
        Close();
        m_MineActionInfo = default;
        CleanGoldNum = 1;
    }

    public bool IsMine() => curTamsel is null || curTamsel.dwOtherUserID == Me.GetUserID();

    public bool IsCountDownFinish() => curTamsel is null || SecondsSinceAction >= Config.ActionTime;

    /// <summary>Fraction of the waiting time that is left, 0 to 1.</summary>
    public float GetCountDownRate() =>
        IsCountDownFinish() ? 0 : (Config.ActionTime - SecondsSinceAction) / (float)Config.ActionTime;

    /// <summary>Number of thefts and cleanings that the player has left today.</summary>
    public uint ActionsLeft() => Config.ActionCount - Math.Min(Config.ActionCount, m_MineActionInfo.dwActionNum);

    /// <summary>Whether the player may steal or clean now. If not, a tip tells him why.</summary>
    public bool IsCanUseAction()
    {
        if (m_MineActionInfo.dwActionNum >= Config.ActionCount)
            return Refuse("Tamsel_UseActionTips");
        if (!IsCountDownFinish())
            return Refuse("Tamsel_ActionTips", GetCountDownStr());
        return true;
    }

    public bool OnLoadTamsel(uint otherUserID, EnterTamselType entertype) => RequestPool(otherUserID, entertype);

    public bool OnFeedFish(uint goldnum)
    {
        if (curTamsel is not { } pool)
            return false;
        var units = goldnum / Math.Max(1, Config.FeedRate);
        m_Fed = (pool.szNickName, pool.dwGameID, GetTaxRateGet(units));
        var feeding = new CL_Pkt_FeedSafeBox
        {
            dwUserID = Me.GetUserID(),
            dwOtherUserID = pool.dwOtherUserID,
            dwFeedGlobel = goldnum,
            byOtherVipLevel = pool.byVipLevel,
        };
        return SendAndWait(CMD_CL_FeedSafeBox, feeding);
    }

    public bool OnSellFish(uint goldnum)
    {
        if (!IsMine())
            return Refuse("Tamsel_SellFailur1");
        m_SellNum = goldnum;
        var sale = new CL_Pkt_SellSafeBox { dwUserID = Me.GetUserID(), dwSellGlobel = goldnum };
        return SendAndWait(CMD_CL_SellSafeBox, sale);
    }

    public bool OnCleanTamsel()
    {
        if (curTamsel is not { } pool)
            return false;
        var cleaning = new CL_Pkt_CleanSafeBox { dwUserID = Me.GetUserID(), dwOtherUserID = pool.dwOtherUserID };
        return SendAndWait(CMD_CL_CleanSafeBox, cleaning);
    }

    public bool OnStealFish()
    {
        if (IsMine())
            return Refuse("Tamsel_Stealingfaulue2");
        if (curTamsel!.nSafeBoxGlobel <= Config.CanStealingNum)
            return Refuse("Tamsel_Stealingfaulue", GetWeightStr(isMine: false, Config.CanStealingNum));
        var theft = new CL_Pkt_StealSafeBox { dwUserID = Me.GetUserID(), dwOtherUserID = curTamsel.dwOtherUserID };
        return SendAndWait(CMD_CL_StealSafeBox, theft);
    }

    /// <summary>
    /// Loads the current pool again if its data are older than the configured time, since others may have changed it.
    /// </summary>
    public void IsNeedRefreshPool()
    {
        if (curTamsel is { } pool && unchecked(Now - m_LastGetInfoTime) >= Config.RefreshPoolInfoTime)
            RequestPool(pool.dwOtherUserID, enterType: null);
    }

    /// <summary>
    /// Repeats the unanswered request after a reconnect. It never reached the hall: if the hall had answered it, the
    /// reply would have been repeated by now.
    /// </summary>
    public void AskAgain() => Reply.Repeat();

    /// <summary>Forgets the current pool, the logs and all open requests when the player leaves.</summary>
    public void Close()
    {
        curTamsel = null;
        curEnterType = EnterTamselType.None;
        m_RequestedPools.Clear();
        Reply.End();
        ClearLog();
    }

    private static void Tip(string key, params ReadOnlySpan<object?> args) =>
        GlobalHallUIMgr.Instance.Tip(key, TipSeconds, args);

    private static bool Refuse(string key, params ReadOnlySpan<object?> args)
    {
        Tip(key, args);
        return false;
    }

    /// <summary>Sends a request whose reply the player waits for. If none comes, a tip tells him.</summary>
    private bool SendAndWait<T>(NetCmdType id, T cmd)
        where T : NetCmdBase
    {
        Reply.Begin(RunningClient.Current.Stage.World, () => Send(id, cmd), static () => Tip("MiniGame_NoAnswer"));
        return true;
    }

    /// <summary>Registers a handler that ignores a reply which the hall repeats after a reconnect.</summary>
    private void Hear<T>(NetCmdType id, Action<T> take)
        where T : NetCmdBase
    {
        On<T>(id, answer =>
        {
            if (m_Answers.TryTake(answer))
                take(answer);
        });
    }

    /// <summary>Requests a pool.</summary>
    /// <param name="enterType">How the player enters it. Null only refreshes it, and keeps an earlier request to
    /// enter.</param>
    private bool RequestPool(uint owner, EnterTamselType? enterType)
    {
        m_RequestedPools[owner] = enterType ?? m_RequestedPools.GetValueOrDefault(owner);
        var cmd = new CL_Pkt_LoadSafeBox { dwUserID = Me.GetUserID(), dwOtherUserID = owner };
        // A refresh needs no tip if the reply is missing: nobody waits for it. Nor does entering from the lobby, which
        // shows its own waiting screen.
        var isRefresh = enterType is null;
        var isFromLobby = curTamsel is null;
        if (isRefresh || isFromLobby)
            return Send(CMD_CL_LoadSafeBox, cmd);
        return SendAndWait(CMD_CL_LoadSafeBox, cmd);
    }
}
