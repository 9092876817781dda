using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Games.FishPool.ESafeBoxActionType;

namespace Dorvane.Client.Games.FishPool;

/// <summary>Handles the hall's replies to the player's requests.</summary>
public sealed partial class RoleTamsel
{
    /// <summary>
    /// Handles the result of an action: returns whether it succeeded. If not, a tip tells the player why.
    /// </summary>
    private bool IsDone(uint result)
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
            Ask(pool.dwOtherUserID, null);
        return false;
    }

    private void OnHandleLoadTamsel(LC_Pkt_LoadSafeBox cmd)
    {
        m_Asked.Remove(cmd.dwOtherUserID, out var enterType);
        if (enterType is not null)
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
        // Ignores the refresh of a pool that the player has left in the meantime.
        if (!isSame && enterType is null)
            return;

        curTamsel = cmd;
        curEnterType = enterType ?? curEnterType;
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
        if (!IsDone(cmd.dwResult))
            return;
        Tip("Tamsel_FeedSuccess", m_Fed.Name, m_Fed.GameID, m_Fed.Weight);
        if (TrySetGold(cmd.dwOtherUserID, cmd.nSafeBoxGlobel))
            Show(SafeBox_FeedOther);
    }

    private void OnHandleSellFish(LC_Pkt_SellSafeBox cmd)
    {
        if (!IsDone(cmd.dwResult))
            return;
        Tip("Tamsel_SellSuccess");
        if (curTamsel?.dwUserID != Me.GetUserID())
            return;
        if (TrySetGold(Me.GetUserID(), cmd.nSafeBoxGlobel))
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

    /// <summary>
    /// Handles a successful theft or cleaning. The gold goes to the player's own pool, whichever pool he is visiting.
    /// </summary>
    private void Earn(ESafeBoxActionType action, uint earner, long gold, uint used)
    {
        if (used == Config.ActionCount)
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

    private static void Show(ESafeBoxActionType action, uint gold = 0)
    {
        News.Instance.Tell(new TamselActed(action, gold));
        News.Instance.Tell(new TamselChanged());
    }
}
