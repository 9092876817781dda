using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Games.Fishing;

namespace Dorvane.LocalHall.Features;

/// <summary>Whoever wins much is heard of in the whole hall. Bots play in all its rooms, also where no player looks on.</summary>
internal sealed class Wins : Feature
{
    private const int LastRoom = 3, SoonestSeconds = 35, LatestSeconds = 100;

    private readonly Random m_Chance;
    private int m_UntilNext = SoonestSeconds;

    public Wins(Hall hall) : base(hall)
    {
        m_Chance = new((int)hall.Now);
        hall.Rooms.Landed += (room, shot, fish) =>
        {
            if (fish.Gold >= hall.Rooms.Rules.Fish.BossFishRate)
                Tell(shot.Shooter.Role.NickName, room.TableTypeID, room.TableName, fish.Gold * hall.Rooms.Rules.Bullets.BulletRate[shot.Bullet.RateIndex], fish.FishType);
        };
        Every(TimeSpan.FromSeconds(1), () =>
        {
            if (!hall.Entrance.Here.Any() || --m_UntilNext > 0)
                return;
            m_UntilNext = m_Chance.Next(SoonestSeconds, LatestSeconds);
            WinElsewhere(hall.Rooms.Rules);
        });
    }

    /// <summary>Tells all who are here.</summary>
    /// <param name="game">A fish room, or the number by which clients know another game.</param>
    /// <param name="kind">The fish, the car, or the prize.</param>
    public void Tell(string nickName, byte game, string gameName, long score, ushort kind)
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

    /// <summary>A great fish bites as seldom as it is worth much, whoever shoots.</summary>
    private void WinElsewhere(TableRules rules)
    {
        var room = rules.Room((byte)m_Chance.Next(LastRoom + 1))!;
        var great = rules.Fish.SortFishList.Where(fish => fish.Gold >= rules.Fish.BossFishRate).ToArray();
        var fish = great.MinBy(fish => fish.Gold * (1 - m_Chance.NextSingle()));
        Tell(Company.AnyName(m_Chance, Hall.SpeaksEnglish), room.TableTypeID, room.TableName,
            fish.Gold * rules.Bullets.BulletRate[m_Chance.Next(room.MinRate, room.MaxRate + 1)], fish.ArrIndex);
    }
}
