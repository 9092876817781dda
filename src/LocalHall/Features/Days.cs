using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>With the game's day, all begins anew that a player's record counts for one day.</summary>
internal sealed class Days : Feature
{
    public Days(Hall hall) : base(hall)
    {
        hall.Entering += player => Renew(player);
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here.Where(Renew))
            {
                player.Send(CMD_LC_DayChange, Clock(hall.LocalTime, isDayUpdate: true));
                player.Send(CMD_LC_NewDay, new LC_Cmd_NewDay());
                Turned?.Invoke(player);
            }
        });
    }

    /// <summary>The day has changed for somebody who is here, and he has heard of it.</summary>
    public event Action<Player>? Turned;

    public static LC_Cmd_DayChange Clock(DateTime now, bool isDayUpdate = false) => new()
    {
        Year = (byte)(now.Year - 2000),
        Month = (byte)now.Month,
        Day = (byte)now.Day,
        Hour = (byte)now.Hour,
        Min = (byte)now.Minute,
        Sec = (byte)now.Second,
        IsDayUpdate = isDayUpdate,
    };

    private static bool Renew(Player player)
    {
        var today = player.Today<Renewed>();
        if (today.IsDone)
            return false;
        today.IsDone = true;
        var role = player.Role;
        (role.dwProduction, role.dwGameTime, role.SendGiffSum, role.AcceptGiffSum) = (0, 0, 0, 0);
        (role.OnlineMin, role.OnlineRewardStates, role.benefitCount, role.benefitTime) = (0, 0, 0, 0);
        int256Function.Clear(role.TaskStates);
        return true;
    }

    private sealed class Renewed
    {
        public bool IsDone { get; set; }
    }
}
