using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Player.EventTargetType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Reports players' actions to the features that count them: activities, tasks and achievements. Clients count by the
/// same rules.
/// </summary>
public sealed class Deeds : Feature
{
    private const uint MoneyUnit = 100;

    public Deeds(Hall hall)
        : base(hall)
    {
        hall.Rooms.Caught += (player, fish) => Tell(player, ET_CatchFish, fish.FishType, amount: 1);
        hall.Rooms.Netted += (sitter, skill, gold) =>
        {
            if (sitter.Bot is not null || hall.Accounts.Find(sitter.Role.dwUserID) is not { } player)
                return;
            if (skill is { } used)
                Tell(player, ET_UseSkill, (uint)used, amount: 1);
            else if (sitter.Contest is null)
                // Some of these goals count only catches that are worth enough, so bind is the gold, too.
                Tell(player, ET_LauncherGlobel, bind: gold, amount: gold);
        };
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
                ReportGains(player);
        });
    }

    /// <param name="bind">The type of the fish, the skill, or the gold of the catch; 0 for other deeds.</param>
    public void Tell(Player player, EventTargetType deed, uint bind, uint amount)
    {
        Hall.Get<Activities>().Count(player, deed, bind, amount);
        Hall.Get<Tasks>().Count(player, deed, bind, amount);
        Hall.Get<Achievements>().Count(player, deed, bind, amount);
    }

    /// <summary>
    /// Reports what has grown in a player's record since the last call, and his current gold, diamonds and level. Runs
    /// every second, and also when he claims the reward of a task or achievement, so that the claim sees the latest
    /// state.
    /// </summary>
    public void ReportGains(Player player)
    {
        var role = player.Role;
        var seen = player.State<Seen>();
        if (seen.Level == 0)
            seen.Note(role);
        Gain(ET_GetGlobel, seen.Gold, role.dwGlobeNum);
        Gain(ET_GetMadel, seen.Medals, role.dwMedalNum);
        Gain(ET_GetCurren, seen.Diamonds, role.dwCurrencyNum);
        Gain(ET_UpperLevel, seen.Level, role.wLevel);
        Gain(ET_SendGiff, seen.Gifts, role.SendGiffSum);
        Gain(ET_Recharge, seen.Paid, role.TotalRechargeSum / MoneyUnit);
        Tell(player, ET_MaxGlobelSum, bind: 0, role.dwGlobeNum);
        Tell(player, ET_MaxCurren, bind: 0, role.dwCurrencyNum);
        Tell(player, ET_ToLevel, bind: 0, role.wLevel);
        seen.Note(role);

        void Gain(EventTargetType deed, uint before, uint now)
        {
            if (now > before)
                Tell(player, deed, bind: 0, now - before);
        }
    }

    private sealed class Seen
    {
        public uint Gold { get; set; }
        public uint Medals { get; set; }
        public uint Diamonds { get; set; }
        public uint Level { get; set; }
        public uint Gifts { get; set; }
        public uint Paid { get; set; }

        public void Note(tagRoleInfo role)
        {
            Gold = role.dwGlobeNum;
            Medals = role.dwMedalNum;
            Diamonds = role.dwCurrencyNum;
            Level = role.wLevel;
            Gifts = role.SendGiffSum;
            Paid = role.TotalRechargeSum / MoneyUnit;
        }
    }
}
