/*
 * Announce puts each new prize into the shared PrizeLog and sends it to the players online, while
 * SendAll answers a client's request with the whole log.
 */
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// The latest prizes and who got them, newest first. Each new one is sent to all players who are online.
/// </summary>
internal sealed class PrizeNews : Feature
{
    public PrizeNews(Hall hall)
        : base(hall) =>
        OnPlayer<CL_Cmd_GetAllAnnouncement>(CMD_CL_GetAllAnnouncement, SendAll);

    /// <summary>
    /// An entry keeps the nickname the winner has now; renaming him later doesn't change it.
    /// </summary>
    public void Announce(Player winner, byte shopID, byte goodID)
    {
        var prizes = State<PrizeLog>().Prizes;
        var prize = new AnnouncementOnce
        {
            NickName = winner.Role.NickName,
            ShopID = shopID,
            ShopOnlyID = goodID,
        };
        prizes.Insert(0, prize);
        var most = (int)Hall.Config.m_SystemConfig.AnnouncementSum;
        // New prizes go in at index 0, so the surplus at the end is the oldest: with a limit of 20
        // and 21 entries, index 20 goes.
        if (prizes.Count > most)
            prizes.RemoveRange(most, prizes.Count - most);
        foreach (var player in Hall.Entrance.Here)
            player.Send(CMD_LC_SendNewAnnouncementOnce, new LC_Cmd_SendNewAnnouncementOnce { pOnce = prize });
    }

    private void SendAll(Player player, CL_Cmd_GetAllAnnouncement _)
    {
        var prizes = State<PrizeLog>().Prizes;
        // Sum counts the entries of one page, not of the whole log.
        player.SendList(CMD_LC_GetAllAnnouncement, prizes, static (states, page) => new LC_Cmd_GetAllAnnouncement
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });
    }

    private sealed class PrizeLog
    {
        public List<AnnouncementOnce> Prizes { get; } = [];
    }
}
