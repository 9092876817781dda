using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using Dorvane.LocalHall.Games.Fishing;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Announces great wins to everybody in the hall. Some are made up, as if bots played in all fish rooms, even those
/// without players.
/// </summary>
internal sealed class Wins : Feature
{
    /// <summary>Minimum gain that is announced, in games with a banker.</summary>
    public const long Great = 1_000_000;

    private const int LastRoom = 3;
    private const int SoonestSeconds = 35;
    private const int LatestSeconds = 100;

    private readonly Random m_Chance;
    private int m_UntilNext = SoonestSeconds;

    public Wins(Hall hall)
        : base(hall)
    {
        m_Chance = new((int)hall.Now);
        hall.Rooms.Landed += OnLanded;
        Every(TimeSpan.FromSeconds(1), CountDown);
    }

    /// <summary>Announces a win in a sub-game to all players who are online.</summary>
    /// <param name="game">ID by which clients know the sub-game.</param>
    /// <param name="kind">What won, as the sub-game numbers it: the car or the prize, for example.</param>
    public void Tell(string nickName, byte game, long score, ushort kind) =>
        Tell(nickName, game, NameOf(game), score, kind);

    private void OnLanded(TableInfo room, Shot shot, Fish fish)
    {
        var rules = Hall.Rooms.Rules;
        if (fish.Gold < rules.Fish.BossFishRate)
            return;

        var score = ScoreOf(rules, fish.FishType, fish.Gold, shot.Bullet.RateIndex);
        if (score > 0)
            Tell(shot.Shooter.Role.NickName, room.TableTypeID, room.TableName, score, fish.FishType);
    }

    /// <summary>Counts the seconds until the next made-up win, while somebody is online to see it.</summary>
    private void CountDown()
    {
        if (!Hall.Entrance.Here.Any())
            return;
        m_UntilNext--;
        if (m_UntilNext > 0)
            return;
        m_UntilNext = m_Chance.Next(SoonestSeconds, LatestSeconds);
        WinElsewhere(Hall.Rooms.Rules);
    }

    private void Tell(string nickName, byte game, string gameName, long score, ushort kind)
    {
        foreach (var player in Hall.Entrance.Here)
            player.Send(NetCmdType.LC_SendMessage, new LC_Cmd_Fish_GetScoreMessage
            {
                bGameType = game,
                szNickName = nickName.ToCharArray(),
                szGameName = gameName.ToCharArray(),
                iGetScore = score,
                usFishType = kind,
            });
    }

    /// <summary>
    /// The win to announce for a fish: medals if it carries a red packet, since clients show the amount as such, else
    /// gold.
    /// </summary>
    private static long ScoreOf(TableRules rules, byte fish, int gold, int rate) =>
        rules.Fish.HongBaoFishID.Contains(fish)
            ? rules.MedalsOf(fish, (byte)rate)
            : (long)gold * rules.Bullets.BulletRate[rate];

    /// <summary>
    /// The sub-game's name in the hall's language, as in the lobby; empty for games that aren't listed here.
    /// </summary>
    private string NameOf(byte game) =>
        game switch
        {
            200 => Hall.SpeaksEnglish ? "Card Duel" : "斗牌",
            201 => Hall.SpeaksEnglish ? "Speed Race" : "极速赛车",
            202 => Hall.SpeaksEnglish ? "Gem Vault" : "宝石连线",
            205 => Hall.SpeaksEnglish ? "Animal Wheel" : "动物转盘",
            _ => "",
        };

    /// <summary>
    /// Announces a made-up win of a bot in a random fish room. The more a fish is worth, the less often it is chosen.
    /// </summary>
    private void WinElsewhere(TableRules rules)
    {
        var room = rules.Room((byte)m_Chance.Next(LastRoom + 1))!;
        // Uses only the upper half of the room's bullet rates: with the smallest shots of the first room, even a win of
        // 80 gold would be announced.
        var rate = m_Chance.Next((room.MinRate + room.MaxRate + 1) / 2, room.MaxRate + 1);
        var candidates = rules.Fish.SortFishList
            .Where(fish => fish.Gold >= rules.Fish.BossFishRate && ScoreOf(rules, fish.ArrIndex, fish.Gold, rate) > 0)
            .ToArray();
        var fish = candidates.MinBy(fish => fish.Gold * (1 - m_Chance.NextSingle()));
        var winner = TableBots.AnyName(m_Chance, Hall.SpeaksEnglish);
        var score = ScoreOf(rules, fish.ArrIndex, fish.Gold, rate);
        Tell(winner, room.TableTypeID, room.TableName, score, fish.ArrIndex);
    }
}
