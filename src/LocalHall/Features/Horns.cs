using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Horn calls, which a player sends to everybody in the hall, and announcements of VIP players who log on.
/// </summary>
internal sealed class Horns : Feature
{
    private const byte MostRepeats = 2;

    /// <summary>
    /// Minimum number of seconds between two announcements of the same player, so that one who logs on again and again
    /// isn't announced each time.
    /// </summary>
    private const long BetweenAnnouncements = 600;

    private readonly Dictionary<Player, long> m_Announced = [];

    public Horns(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Cmd_SendMessage>(CMD_CL_SendMessage, OnCall);
        hall.Get<Entrance>().LoggedOn += AnnounceVip;
    }

    private void OnCall(Player player, CL_Cmd_SendMessage cmd)
    {
        // The name in the command is ignored: the call bears the name of the player who sent it.
        if (!RoleMessage.TryReadCall(cmd.Message ?? "", out _, out var words))
            return;
        if (!IsAllowedText(words, minLength: 1, RoleMessage.LongestCall))
            return;

        var prices = Hall.Config.m_SystemConfig;
        if (!player.Take(prices.SendMessageItemID, prices.SendMessageItemSum))
            return;

        var call = RoleMessage.Call(player.Role.NickName, words);
        foreach (var listener in Hall.Entrance.Here)
            listener.Send(CMD_LC_SendMessage, new LC_Cmd_SendMessage
            {
                MessageType = (byte)MessageType.MT_Center,
                MessageColor = cmd.MessageColor,
                StepNum = Math.Min(cmd.StepNum, MostRepeats),
                StepSec = cmd.StepSec,
                MessageSize = (ushort)call.Length,
                Message = call,
            });
    }

    private void AnnounceVip(Player player)
    {
        var lastTime = m_Announced.GetValueOrDefault(player);
        var isAnnouncedAlready = Hall.Now < lastTime + BetweenAnnouncements;
        if (player.Role.VipLevel == 0 || isAnnouncedAlready)
            return;

        m_Announced[player] = Hall.Now;
        foreach (var other in Hall.Entrance.Here)
            if (other != player)
                other.Send(
                    LC_VipOnLineMessage,
                    new LC_Cmd_Fish_SendVipMessage { szNickName = player.Role.NickName.ToCharArray() }
                );
    }
}
