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
        OnPlayer<CL_Cmd_GetAllAnnouncement>(CMD_CL_GetAllAnnouncement, (player, _) =>
            player.SendList(CMD_LC_GetAllAnnouncement, State<PrizeLog>().Prizes, static (states, page) =>
                new LC_Cmd_GetAllAnnouncement
                {
                    States = states,
                    Sum = (ushort)page.Length,
                    Array = page,
                }
            )
        );

    public void Tell(Player winner, byte shop, byte good)
    {
        var prizes = State<PrizeLog>().Prizes;
        prizes.Insert(
            0,
            new()
            {
                NickName = winner.Role.NickName,
                ShopID = shop,
                ShopOnlyID = good,
            }
        );
        var most = (int)Hall.Config.m_SystemConfig.AnnouncementSum;
        prizes.RemoveRange(Math.Min(most, prizes.Count), Math.Max(0, prizes.Count - most));
        foreach (var player in Hall.Entrance.Here)
            player.Send(CMD_LC_SendNewAnnouncementOnce, new LC_Cmd_SendNewAnnouncementOnce { pOnce = prizes[0] });
    }

    private sealed class PrizeLog
    {
        public List<AnnouncementOnce> Prizes { get; } = [];
    }
}
