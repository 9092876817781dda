using Dorvane.Client.Games.FishPool;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.FishPool;

/// <summary>The logs of what players and bots do at the pools.</summary>
public sealed partial class FishPools
{
    private void Note(uint actor, uint owner, ESafeBoxActionType kind, uint gold, uint tax = 0)
    {
        Note(actor, isMine: true, new(owner, (uint)kind, gold, tax, Hall.Now));
        if (owner != actor)
            Note(owner, isMine: false, new(actor, (uint)kind, gold, tax, Hall.Now));
    }

    private void Note(uint whose, bool isMine, PoolDeed deed)
    {
        var box = BoxOf(whose);
        var latest = isMine ? box.Mine : box.Others;
        // Bots need no log. Older versions kept one for the regulars.
        if (Hall.Accounts.Find(whose) is not { } player)
        {
            latest.Clear();
            return;
        }
        latest.Add(deed);
        if (latest.Count < PageSize)
            return;
        var log = player.State<PoolLog>();
        var older = isMine ? log.Mine : log.Others;
        older.AddRange(latest);
        latest.Clear();
    }

    /// <summary>
    /// Removes the oldest entries of a log. Clients ask for entries by their position, which this changes, so it is
    /// only done when a player logs on or joins a fish room.
    /// </summary>
    private static void Cut(PoolLog log)
    {
        CutList(log.Mine);
        CutList(log.Others);

        static void CutList(List<PoolDeed> deeds) => deeds.RemoveRange(0, Math.Max(0, deeds.Count - MostDeeds));
    }

    private void SendLog(Player player, CL_Pkt_LoadSafeBoxLog cmd)
    {
        var box = BoxOf(player.ID);
        var log = player.State<PoolLog>();
        // 0 stands for what others did at the player's pool.
        var deeds = cmd.dwOtherUserID == 0 ? log.Others.Concat(box.Others) : log.Mine.Concat(box.Mine);
        var start = (int)Math.Min(cmd.dwBeginLogID, int.MaxValue);
        SSafeBoxLog[] page = [.. deeds.Skip(start).Take(PageSize).Select(Describe)];
        player.Send(
            CMD_LC_LoadSafeBoxLog,
            new LC_Pkt_LoadSafeBoxLog
            {
                dwUserID = player.ID,
                dwOtherUserID = cmd.dwOtherUserID,
                dwBeginLogID = cmd.dwBeginLogID,
                dwLogNum = (uint)page.Length,
                logs = page,
            }
        );

        SSafeBoxLog Describe(PoolDeed deed, int index)
        {
            var other = People.Find(deed.With);
            return new()
            {
                dwID = cmd.dwBeginLogID + (uint)index + 1,
                dwUserID = deed.With,
                dwGameID = other?.GameID ?? deed.With,
                szNickName = other?.NickName ?? "",
                dwActionGlobel = deed.Gold,
                dwActionType = deed.Kind,
                tmActionTime = (ulong)deed.Time,
                dwTaxGlobel = deed.Tax,
            };
        }
    }
}
