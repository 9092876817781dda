using Dorvane.Client.App;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>The growth fund: bought once, it pays for some days.</summary>
internal sealed class Funds : Feature
{
    public Funds(Hall hall) : base(hall) => OnPlayer<CL_Pkt_LoadFundData>(CMD_CL_LoadFundData, static (player, _) => Tell(player));

    public void Begin(Player player)
    {
        player.State<Fund>().Bought = Hall.Now;
        Tell(player);
    }

    private static void Tell(Player player) => player.Send(CMD_LC_LoadFundData, new LC_Pkt_LoadFundData
    {
        dwUserID = player.ID,
        tmFundTime = player.State<Fund>().Bought,
    });

    private sealed class Fund
    {
        /// <summary>Seconds since 1970; 0 for never.</summary>
        public long Bought { get; set; }
    }
}
