using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Games.FishPool.ESafeBoxActionType;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Games.FishPool;

/// <summary>
/// Everybody keeps gold in a pool, where it is a fish: the more, the heavier. Others feed it, steal from it and clean its water. The hall decides what each of
/// that brings; here lie the questions to it, and what is known of the pool that the player looks at.
/// </summary>
public sealed partial class RoleTamsel : RoleManager
{
    private const float TipSeconds = 2, SweepSeconds = 4.2f;

    /// <summary>Pools that were asked for, and how the player wants to come there. Null: it is only looked after again.</summary>
    private readonly Dictionary<uint, EnterTamselType?> m_Asked = [];

    /// <summary>The pool that a feed is on its way to, and what it will gain.</summary>
    private (string Name, uint GameID, string Weight) m_Fed = ("", 0, "");

    private readonly NewAnswers m_Answers = new();

    private uint m_LastGetInfoTime;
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

    /// <summary>What the player has asked for last.</summary>
    public Request Reply { get; } = new();

    /// <summary>The pool that the player looks at.</summary>
    public LC_Pkt_LoadSafeBox? curTamsel { get; private set; }

    public EnterTamselType curEnterType { get; private set; }

    /// <summary>Gold of the player's own pool that may be sold: what it began with stays.</summary>
    public long Sellable => (curTamsel?.nSafeBoxGlobel ?? 0) - Config.FirstGold;

    public MineActionInfo m_MineActionInfo { get; private set; }

    /// <summary>What the last cleaning brought, to be told when the water is clean.</summary>
    public uint CleanGoldNum { get; set; } = 1;

    public uint StealingNum { get; private set; } = 1;

    private static uint Now => SystemTime.Instance.GetSystemTimeTotalSecond();

    /// <summary>A moment that is still to come counts as long past.</summary>
    private uint Elapsed => unchecked(Now - (uint)m_MineActionInfo.tmActionTime);

    public override void OnClear()
    {
        Close();
        (m_MineActionInfo, CleanGoldNum) = (default, 1);
    }

    public bool IsMine() => curTamsel is null || curTamsel.dwOtherUserID == Me.GetUserID();

    public bool IsCountDownFinish() => curTamsel is null || Elapsed >= Config.ActionTime;

    /// <summary>The share of the waiting that is left.</summary>
    public float GetCountDownRate() => IsCountDownFinish() ? 0 : (Config.ActionTime - Elapsed) / (float)Config.ActionTime;

    /// <summary>How often he may steal or clean yet.</summary>
    public uint ActionsLeft() => Config.ActionCount - Math.Min(Config.ActionCount, m_MineActionInfo.dwActionNum);

    /// <summary>Whether he may steal or clean. He is told why not.</summary>
    public bool IsCanUseAction()
    {
        if (m_MineActionInfo.dwActionNum >= Config.ActionCount)
            Tip("Tamsel_UseActionTips");
        else if (IsCountDownFinish())
            return true;
        else
            Tip("Tamsel_ActionTips", GetCountDownStr());
        return false;
    }

    public bool OnLoadTamsel(uint otherUserID, EnterTamselType entertype) => Ask(otherUserID, entertype);

    public bool OnFeedFish(uint goldnum)
    {
        if (curTamsel is not { } pool)
            return false;
        m_Fed = (pool.szNickName, pool.dwGameID, GetTaxRateGet(goldnum / Math.Max(1, Config.FeedRate)));
        return Await(CMD_CL_FeedSafeBox, new CL_Pkt_FeedSafeBox
        {
            dwUserID = Me.GetUserID(),
            dwOtherUserID = pool.dwOtherUserID,
            dwFeedGlobel = goldnum,
            byOtherVipLevel = pool.byVipLevel,
        });
    }

    public bool OnSellFish(uint goldnum)
    {
        if (!IsMine())
            return Refuse("Tamsel_SellFailur1");
        m_SellNum = goldnum;
        return Await(CMD_CL_SellSafeBox, new CL_Pkt_SellSafeBox { dwUserID = Me.GetUserID(), dwSellGlobel = goldnum });
    }

    public bool OnCleanTamsel() =>
        curTamsel is { } pool && Await(CMD_CL_CleanSafeBox, new CL_Pkt_CleanSafeBox { dwUserID = Me.GetUserID(), dwOtherUserID = pool.dwOtherUserID });

    public bool OnStealFish()
    {
        if (IsMine())
            return Refuse("Tamsel_Stealingfaulue2");
        if (curTamsel!.nSafeBoxGlobel <= Config.CanStealingNum)
            return Refuse("Tamsel_Stealingfaulue", GetWeightStr(false, Config.CanStealingNum));
        return Await(CMD_CL_StealSafeBox, new CL_Pkt_StealSafeBox { dwUserID = Me.GetUserID(), dwOtherUserID = curTamsel.dwOtherUserID });
    }

    /// <summary>Others visit the pool, too: looks after it again when it has been a while.</summary>
    public void IsNeedRefreshPool()
    {
        if (curTamsel is { } pool && unchecked(Now - m_LastGetInfoTime) >= Config.RefreshPoolInfoTime)
            Ask(pool.dwOtherUserID, null);
    }

    /// <summary>The link is back. What the hall had answered has come again by now.</summary>
    public void AskAgain() => Reply.Repeat();

    /// <summary>The player goes.</summary>
    public void Close()
    {
        (curTamsel, curEnterType) = (null, EnterTamselType.None);
        m_Asked.Clear();
        Reply.End();
        ClearLog();
    }

    private static void Tip(string key, params ReadOnlySpan<object?> args) => GlobalHallUIMgr.Instance.Tip(key, TipSeconds, args);

    private static bool Refuse(string key, params ReadOnlySpan<object?> args)
    {
        Tip(key, args);
        return false;
    }

    /// <summary>Asks the hall for something that the player waits for.</summary>
    private bool Await<T>(NetCmdType id, T cmd) where T : NetCmdBase
    {
        Reply.Begin(RunningClient.Current.Stage.World, () => Send(id, cmd), static () => Tip("MiniGame_NoAnswer"));
        return true;
    }

    /// <summary>Each answer once.</summary>
    private void Hear<T>(NetCmdType id, Action<T> take) where T : NetCmdBase => On<T>(id, answer =>
    {
        if (m_Answers.IsNew(answer))
            take(answer);
    });

    /// <summary>Says why nothing came of it.</summary>
    private bool IsDone(uint result)
    {
        Reply.End();
        if (result is >= 1 and <= 3)
            Tip(result switch
            {
                1 => "Tamsel_ER_NotEnoughGlobel",
                2 => "Tamsel_GoldIsNoneFailur",
                _ => "Tamsel_ActionFailur",
            });
        // Others may have stolen from it since he saw how much there is.
        if (result != 0 && curTamsel is { } pool)
            Ask(pool.dwOtherUserID, null);
        return result == 0;
    }

    /// <summary>A wish to go there isn't forgotten over a look after it.</summary>
    private bool Ask(uint owner, EnterTamselType? way)
    {
        m_Asked[owner] = way ?? m_Asked.GetValueOrDefault(owner);
        var cmd = new CL_Pkt_LoadSafeBox { dwUserID = Me.GetUserID(), dwOtherUserID = owner };
        // Who comes from the lobby waits there.
        return way is null || curTamsel is null ? Send(CMD_CL_LoadSafeBox, cmd) : Await(CMD_CL_LoadSafeBox, cmd);
    }

    private void OnHandleLoadTamsel(LC_Pkt_LoadSafeBox cmd)
    {
        m_Asked.Remove(cmd.dwOtherUserID, out var way);
        if (way is not null)
            Reply.End();
        if (cmd.nSafeBoxGlobel == -1)
        {
            GlobalHallUIMgr.Instance.CloserShopLoading();
            Tip("Tamsel_LoadError");
            return;
        }
        if (cmd.dwOtherUserID == Me.GetUserID())
            m_MineActionInfo = new(cmd.dwActionNum, cmd.tmActionTime);
        var isSame = curTamsel?.dwOtherUserID == cmd.dwOtherUserID;
        // He is somewhere else by now, and hasn't asked to come back.
        if (!isSame && way is null)
            return;

        (curTamsel, curEnterType, m_LastGetInfoTime) = (cmd, way ?? curEnterType, Now);
        if (isSame)
        {
            News.Instance.Tell(new TamselChanged());
            return;
        }
        ClearLog();
        News.Instance.Tell(new TamselEntered());
        // He may not have come.
        if (curTamsel is not null)
            Tip(IsMine() ? "Tamsel_EnterRoomSuccess1" : "Tamsel_EnterRoomSuccess", cmd.szNickName);
    }

    private void OnHandleFeedFish(LC_Pkt_FeedSafeBox cmd)
    {
        if (!IsDone(cmd.dwResult))
            return;
        Tip("Tamsel_FeedSuccess", m_Fed.Name, m_Fed.GameID, m_Fed.Weight);
        if (Weigh(cmd.dwOtherUserID, cmd.nSafeBoxGlobel))
            Show(SafeBox_FeedOther);
    }

    private void OnHandleSellFish(LC_Pkt_SellSafeBox cmd)
    {
        if (!IsDone(cmd.dwResult))
            return;
        Tip("Tamsel_SellSuccess");
        if (curTamsel?.dwUserID == Me.GetUserID() && Weigh(Me.GetUserID(), cmd.nSafeBoxGlobel))
            Show(SafeBox_Sell, m_SellNum);
    }

    private void OnHandleCleanTamsel(LC_Pkt_CleanSafeBox cmd)
    {
        if (IsDone(cmd.dwResult))
        {
            CleanGoldNum = cmd.dwCleanGlobel;
            Earn(SafeBox_Clean, cmd.dwUserID, cmd.nSafeBoxGlobel, cmd.dwActionNum);
        }
        m_MineActionInfo = new(cmd.dwActionNum, cmd.tmActionTime);
        News.Instance.Tell(new TamselChanged(SweepSeconds));
    }

    private void OnHandleStealFish(LC_Pkt_StealSafeBox cmd)
    {
        if (IsDone(cmd.dwResult))
        {
            StealingNum = cmd.dwStealGlobel;
            Earn(SafeBox_Steal, cmd.dwUserID, cmd.nSafeBoxGlobel, cmd.dwActionNum);
        }
        m_MineActionInfo = new(cmd.dwActionNum, cmd.tmActionTime);
        News.Instance.Tell(new TamselChanged());
    }

    /// <summary>What is earned goes into the player's own pool, whatever pool he looks at.</summary>
    private void Earn(ESafeBoxActionType action, uint earner, long gold, uint used)
    {
        if (used == Config.ActionCount)
            Tip("Tamsel_UseActionTips");
        Weigh(earner, gold);
        News.Instance.Tell(new TamselActed(action));
    }

    /// <summary>False when the player looks at another pool.</summary>
    private bool Weigh(uint owner, long gold)
    {
        if (curTamsel?.dwOtherUserID != owner)
            return false;
        curTamsel.nSafeBoxGlobel = gold;
        return true;
    }

    private static void Show(ESafeBoxActionType action, uint gold = 0)
    {
        News.Instance.Tell(new TamselActed(action, gold));
        News.Instance.Tell(new TamselChanged());
    }
}
