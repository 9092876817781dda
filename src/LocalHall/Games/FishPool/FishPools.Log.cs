using Dorvane.Client.Games.FishPool;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.FishPool;

/// <summary>The logs of what players and bots do at the pools.</summary>
public sealed partial class FishPools
{
    /// <summary>Adds what somebody did at a pool to his own log and, if it is another's pool, to its owner's.</summary>
    private void AddToLogs(uint actor, uint owner, ESafeBoxActionType kind, uint gold, uint tax = 0)
    {
        AddToLogOf(actor, isOwnDeed: true, new(owner, (uint)kind, gold, tax, Hall.Now));
        if (owner != actor)
            AddToLogOf(owner, isOwnDeed: false, new(actor, (uint)kind, gold, tax, Hall.Now));
    }

    private void AddToLogOf(uint userID, bool isOwnDeed, PoolDeed deed)
    {
        var box = BoxOf(userID);
        var latest = isOwnDeed ? box.Mine : box.Others;
        // Bots need no log. Older versions kept one for the regulars.
        if (Hall.Accounts.Find(userID) is not { } player)
        {
            latest.Clear();
            return;
        }
        latest.Add(deed);
        // A full page moves to the record of older entries.
        if (latest.Count < PageSize)
            return;
        var log = player.State<PoolLog>();
        var older = isOwnDeed ? log.Mine : log.Others;
        older.AddRange(latest);
        latest.Clear();
    }

    /// <summary>
    /// Removes the oldest entries of a log. Clients ask for entries by their position, which this changes, so it is
    /// only done when a player logs on or joins a fish room.
    /// </summary>
    private static void ShortenLogs(PoolLog log)
    {
        Shorten(log.Mine);
        Shorten(log.Others);

        static void Shorten(List<PoolDeed> deeds)
        {
            var surplus = Math.Max(0, deeds.Count - MostLogEntries);
            deeds.RemoveRange(0, surplus);
        }
    }

    private void SendLog(Player player, CL_Pkt_LoadSafeBoxLog cmd)
    {
        // The client asks with 0 for what others did at the player's pool, otherwise for what he did himself.
        var isAboutOthers = cmd.dwOtherUserID == 0;

        // Each log is stored in two parts.
        var box = BoxOf(player.ID);
        var log = player.State<PoolLog>();
        var older = isAboutOthers ? log.Others : log.Mine;
        var latest = isAboutOthers ? box.Others : box.Mine;

        var start = (int)Math.Min(cmd.dwBeginLogID, int.MaxValue);
        var deeds = older.Concat(latest).Skip(start).Take(PageSize);
        SSafeBoxLog[] page = [.. deeds.Select(Describe)];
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
