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
    private int m_SecondsToNext = SoonestSeconds;

    public Wins(Hall hall)
        : base(hall)
    {
        m_Chance = new((int)hall.Now);
        hall.Rooms.Landed += OnLanded;
        Every(TimeSpan.FromSeconds(1), CountDownToMadeUpWin);
    }

    /// <summary>Announces a win in a sub-game to all players who are online.</summary>
    /// <param name="game">ID by which clients know the sub-game.</param>
    /// <param name="kind">What won, as the sub-game numbers it: the car or the prize, for example.</param>
    public void Tell(string nickName, byte game, long score, ushort kind) =>
        Announce(nickName, game, NameOf(game), score, kind);

    private void OnLanded(TableInfo room, Shot shot, Fish fish)
    {
        var rules = Hall.Rooms.Rules;
        if (!IsBoss(rules, fish.Gold))
            return;

        var score = ScoreOf(rules, fish.FishType, fish.Gold, shot.Bullet.RateIndex);
        if (score > 0)
            Announce(shot.Shooter.Role.NickName, room.TableTypeID, room.TableName, score, fish.FishType);
    }

    /// <summary>
    /// Whether a fish is worth enough to be announced. Its gold and BossFishRate are both multiples of the bullet rate.
    /// </summary>
    private static bool IsBoss(TableRules rules, int gold) => gold >= rules.Fish.BossFishRate;

    /// <summary>Counts the seconds until the next made-up win, while somebody is online to see it.</summary>
    private void CountDownToMadeUpWin()
    {
        if (!Hall.Entrance.Here.Any())
            return;
        m_SecondsToNext--;
        if (m_SecondsToNext > 0)
            return;
        m_SecondsToNext = m_Chance.Next(SoonestSeconds, LatestSeconds);
        AnnounceMadeUpWin(Hall.Rooms.Rules);
    }

    private void Announce(string nickName, byte game, string gameName, long score, ushort kind)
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
    /// <param name="gold">Payout for each unit of the bullet rate.</param>
    private static long ScoreOf(TableRules rules, byte fishType, int gold, int rateIndex) =>
        rules.Fish.HongBaoFishID.Contains(fishType)
            ? rules.MedalsOf(fishType, (byte)rateIndex)
            : (long)gold * rules.Bullets.BulletRate[rateIndex];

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

    /// <summary>Announces a made-up win of a bot in a random fish room.</summary>
    private void AnnounceMadeUpWin(TableRules rules)
    {
        var roomID = (byte)m_Chance.Next(LastRoom + 1);
        var room = rules.Room(roomID)!;
        // Uses only the upper half of the room's bullet rates: with the smallest shots of the first room, even a win of
        // 80 gold would be announced.
        var middleRateIndex = (room.MinRate + room.MaxRate + 1) / 2;
        var rateIndex = m_Chance.Next(middleRateIndex, room.MaxRate + 1);
        var candidates = rules.Fish.SortFishList
            .Where(fish => IsBoss(rules, fish.Gold) && ScoreOf(rules, fish.ArrIndex, fish.Gold, rateIndex) > 0)
            .ToArray();
        // The more a fish is worth, the less often it is drawn.
        var fish = candidates.MinBy(fish => fish.Gold * (1 - m_Chance.NextSingle()));
        var winner = TableBots.AnyName(m_Chance, Hall.SpeaksEnglish);
        var score = ScoreOf(rules, fish.ArrIndex, fish.Gold, rateIndex);
        Announce(winner, room.TableTypeID, room.TableName, score, fish.ArrIndex);
    }
}
