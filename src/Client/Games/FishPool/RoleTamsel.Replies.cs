using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Games.FishPool.ESafeBoxActionType;

namespace Dorvane.Client.Games.FishPool;

/// <summary>Handles the hall's replies to the player's requests.</summary>
public sealed partial class RoleTamsel
{
    /// <summary>
    /// Handles the result of an action: returns whether it succeeded. If not, a tip tells the player why.
    /// </summary>
    private bool TryFinish(uint result)
    {
        Reply.End();
        if (result == 0)
            return true;
        var reason = result switch
        {
            1 => "Tamsel_ER_NotEnoughGlobel",
            2 => "Tamsel_GoldIsNoneFailur",
            3 => "Tamsel_ActionFailur",
            _ => null,
        };
        if (reason is not null)
            Tip(reason);
        // Loads the pool again: others may have stolen from it since the player last saw its weight.
        if (curTamsel is { } pool)
            RequestPool(pool.dwOtherUserID, enterType: null);
        return false;
    }

    private void OnHandleLoadTamsel(LC_Pkt_LoadSafeBox cmd)
    {
        // How the player enters the pool; null if its data was only loaded again.
        m_RequestedPools.Remove(cmd.dwOtherUserID, out var enterType);
        var isRefresh = enterType is null;
        if (!isRefresh)
            Reply.End();
        var isMissing = cmd.nSafeBoxGlobel == -1;
        if (isMissing)
        {
            GlobalHallUIMgr.Instance.CloserShopLoading();
            Tip("Tamsel_LoadError");
            return;
        }
        if (cmd.dwOtherUserID == Me.GetUserID())
            m_MineActionInfo = new(cmd.dwActionNum, cmd.tmActionTime);
        var isSame = curTamsel?.dwOtherUserID == cmd.dwOtherUserID;
        // Ignores the refresh of a pool that the player has left in the meantime.
        if (isRefresh && !isSame)
            return;

        curTamsel = cmd;
        if (enterType is not null)
            curEnterType = enterType.Value;
        m_LastGetInfoTime = Now;
        if (isSame)
        {
            News.Instance.Tell(new TamselChanged());
            return;
        }
        ClearLog();
        News.Instance.Tell(new TamselEntered());
        // The player may have gone elsewhere while the pool was loading; then a handler of TamselEntered has closed it
        // again.
        if (curTamsel is not null)
            Tip(IsMine() ? "Tamsel_EnterRoomSuccess1" : "Tamsel_EnterRoomSuccess", cmd.szNickName);
    }

    private void OnHandleFeedFish(LC_Pkt_FeedSafeBox cmd)
    {
        if (!TryFinish(cmd.dwResult))
            return;
        Tip("Tamsel_FeedSuccess", m_Fed.Name, m_Fed.GameID, m_Fed.Weight);
        if (TrySetGold(cmd.dwOtherUserID, cmd.nSafeBoxGlobel))
            TellAction(SafeBox_FeedOther);
    }

    private void OnHandleSellFish(LC_Pkt_SellSafeBox cmd)
    {
        if (!TryFinish(cmd.dwResult))
            return;
        Tip("Tamsel_SellSuccess");
        // The player may have closed his pool before the reply came.
        if (curTamsel?.dwUserID != Me.GetUserID())
            return;
        if (TrySetGold(Me.GetUserID(), cmd.nSafeBoxGlobel))
            TellAction(SafeBox_Sell, m_SellNum);
    }

    private void OnHandleCleanTamsel(LC_Pkt_CleanSafeBox cmd)
    {
        if (TryFinish(cmd.dwResult))
        {
            CleanGoldNum = cmd.dwCleanGlobel;
            ReportEarnings(SafeBox_Clean, cmd.dwUserID, cmd.nSafeBoxGlobel, cmd.dwActionNum);
        }
        m_MineActionInfo = new(cmd.dwActionNum, cmd.tmActionTime);
        News.Instance.Tell(new TamselChanged(SweepSeconds));
    }

    private void OnHandleStealFish(LC_Pkt_StealSafeBox cmd)
    {
        if (TryFinish(cmd.dwResult))
        {
            StealingNum = cmd.dwStealGlobel;
            ReportEarnings(SafeBox_Steal, cmd.dwUserID, cmd.nSafeBoxGlobel, cmd.dwActionNum);
        }
        m_MineActionInfo = new(cmd.dwActionNum, cmd.tmActionTime);
        News.Instance.Tell(new TamselChanged());
    }

    /// <summary>
    /// Handles a successful theft or cleaning. The gold goes to the player's own pool, whichever pool he is visiting.
    /// </summary>
    private void ReportEarnings(ESafeBoxActionType action, uint earner, long gold, uint used)
    {
        var wasLastToday = used == Config.ActionCount;
        if (wasLastToday)
            Tip("Tamsel_UseActionTips");
        TrySetGold(earner, gold);
        News.Instance.Tell(new TamselActed(action));
    }

    /// <summary>
    /// Updates the gold of the current pool. Does nothing and returns false if that isn't the pool of
    /// <paramref name="owner"/>.
    /// </summary>
    private bool TrySetGold(uint owner, long gold)
    {
        if (curTamsel?.dwOtherUserID != owner)
            return false;
        curTamsel.nSafeBoxGlobel = gold;
        return true;
    }

    private static void TellAction(ESafeBoxActionType action, uint gold = 0)
    {
        News.Instance.Tell(new TamselActed(action, gold));
        News.Instance.Tell(new TamselChanged());
    }
}
