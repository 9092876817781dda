using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.LocalHall.Games.Fishing;
using static Dorvane.Client.Player.EventTargetType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Reports players' actions to the features that count them: activities, tasks and achievements. Clients count by the
/// same rules.
/// </summary>
public sealed class Deeds : Feature
{
    /// <summary>Payments are recorded in hundredths of the currency unit, and counted in whole units.</summary>
    private const uint MoneyUnit = 100;

    public Deeds(Hall hall)
        : base(hall)
    {
        hall.Rooms.Caught += (player, fish) => Tell(player, ET_CatchFish, fish.FishType, amount: 1);
        hall.Rooms.Netted += OnNetted;
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
                ReportGains(player);
        });
    }

    /// <summary>Reports an action of a player.</summary>
    /// <param name="bind">The type of the fish, the skill, or the gold of the catch; 0 for other deeds. Some goals
    /// count only certain ones.</param>
    public void Tell(Player player, EventTargetType deed, uint bind, uint amount)
    {
        Hall.Get<Activities>().Count(player, deed, bind, amount);
        Hall.Get<Tasks>().Count(player, deed, bind, amount);
        Hall.Get<Achievements>().Count(player, deed, bind, amount);
    }

    /// <summary>Reports that a skill was used, or the gold that a shot or laser has brought.</summary>
    /// <param name="skill">Null for a shot or laser.</param>
    /// <param name="gold">The total gold of the catch.</param>
    private void OnNetted(Sitter sitter, SkillType? skill, uint gold)
    {
        if (sitter.Bot is not null)
            return;
        if (Hall.Accounts.Find(sitter.Role.dwUserID) is not { } player)
            return;

        if (skill is not null)
        {
            Tell(player, ET_UseSkill, bind: (uint)skill, amount: 1);
            return;
        }
        var isInContest = sitter.Contest is not null;
        if (!isInContest)
            // Some of these goals count only catches that are worth enough, so bind is the gold, too.
            Tell(player, ET_LauncherGlobel, bind: gold, amount: gold);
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
        // At the first call there is nothing to compare with. Levels begin at 1.
        var isFirstCall = seen.Level == 0;
        if (isFirstCall)
            seen.Update(role);

        TellGain(ET_GetGlobel, seen.Gold, role.dwGlobeNum);
        TellGain(ET_GetMadel, seen.Medals, role.dwMedalNum);
        TellGain(ET_GetCurren, seen.Diamonds, role.dwCurrencyNum);
        TellGain(ET_UpperLevel, seen.Level, role.wLevel);
        TellGain(ET_SendGiff, seen.Gifts, role.SendGiffSum);
        TellGain(ET_Recharge, seen.Paid, role.TotalRechargeSum / MoneyUnit);
        Tell(player, ET_MaxGlobelSum, bind: 0, role.dwGlobeNum);
        Tell(player, ET_MaxCurren, bind: 0, role.dwCurrencyNum);
        Tell(player, ET_ToLevel, bind: 0, role.wLevel);
        seen.Update(role);

        void TellGain(EventTargetType deed, uint before, uint now)
        {
            if (now > before)
                Tell(player, deed, bind: 0, now - before);
        }
    }

    /// <summary>The amounts in a player's record at the last call of <see cref="ReportGains"/>.</summary>
    private sealed class Seen
    {
        public uint Gold { get; set; }
        public uint Medals { get; set; }
        public uint Diamonds { get; set; }
        public uint Level { get; set; }
        public uint Gifts { get; set; }
        public uint Paid { get; set; }

        public void Update(tagRoleInfo role)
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
