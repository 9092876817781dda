using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Resets the daily counters in players' records on each new game day: at once for players who are online, whose
/// clients are informed, and for others when they next enter the hall.
/// </summary>
internal sealed class Days : Feature
{
    public Days(Hall hall)
        : base(hall)
    {
        hall.Entering += player => TryRenew(player);
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
            {
                var isNewDay = TryRenew(player);
                if (isNewDay)
                    TellNewDay(player);
            }
        });
    }

    /// <summary>The game's day has changed for a player who is online. Raised after his client was informed.</summary>
    public event Action<Player>? Turned;

    /// <summary>Creates the command that sets a client's clock.</summary>
    /// <param name="isDayUpdate">True to announce a new game day, too.</param>
    public static LC_Cmd_DayChange ClockCommand(DateTime now, bool isDayUpdate = false) =>
        new()
        {
            Year = (byte)(now.Year - 2000),
            Month = (byte)now.Month,
            Day = (byte)now.Day,
            Hour = (byte)now.Hour,
            Min = (byte)now.Minute,
            Sec = (byte)now.Second,
            IsDayUpdate = isDayUpdate,
        };

    private void TellNewDay(Player player)
    {
        // Corrects the client's clock first: daylight saving time may have begun or ended since the player logged on.
        player.Send(CMD_LC_DayChange, ClockCommand(Hall.LocalTime));
        player.Send(CMD_LC_DayChange, ClockCommand(Hall.LocalTime, isDayUpdate: true));
        player.Send(CMD_LC_NewDay, new LC_Cmd_NewDay());
        Turned?.Invoke(player);
    }

    /// <summary>
    /// Saves the daily counters in the player's record, and replaces them by today's if a new day has begun. Returns
    /// whether one has.
    /// </summary>
    private bool TryRenew(Player player)
    {
        var days = player.State<Daily<Renewed>>();
        var role = player.Role;
        var lastDay = days.Value;
        lastDay.CopyFrom(role);
        var today = days.On(Hall.Day);
        var isSameDay = today == lastDay;
        if (isSameDay)
            return false;
        today.CopyTo(role);
        return true;
    }

    /// <summary>The daily counters of a player's record, as they are on one day.</summary>
    private sealed class Renewed
    {
        public uint Production { get; set; }

        public uint GameTime { get; set; }

        public byte SentGifts { get; set; }

        public byte TakenGifts { get; set; }

        public ushort OnlineMinutes { get; set; }

        public uint OnlineRewards { get; set; }

        public byte Reliefs { get; set; }

        public uint LastRelief { get; set; }

        public byte[] Tasks { get; set; } = new byte[32];

        public void CopyFrom(tagRoleInfo role)
        {
            Production = role.dwProduction;
            GameTime = role.dwGameTime;
            SentGifts = role.SendGiffSum;
            TakenGifts = role.AcceptGiffSum;
            OnlineMinutes = role.OnlineMin;
            OnlineRewards = role.OnlineRewardStates;
            Reliefs = role.benefitCount;
            LastRelief = role.benefitTime;
            role.TaskStates.Value.CopyTo(Tasks, 0);
        }

        public void CopyTo(tagRoleInfo role)
        {
            role.dwProduction = Production;
            role.dwGameTime = GameTime;
            role.SendGiffSum = SentGifts;
            role.AcceptGiffSum = TakenGifts;
            role.OnlineMin = OnlineMinutes;
            role.OnlineRewardStates = OnlineRewards;
            role.benefitCount = Reliefs;
            role.benefitTime = LastRelief;
            Tasks.CopyTo(role.TaskStates.Value, 0);
        }
    }
}
