using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// The fish of one table. They are sent out for five minutes; then a wave sweeps all away, and some schools swim in
/// formation before it begins again.
/// </summary>
public sealed class Sea
{
    /// <summary>
    /// Numbers of fish in the sea. Below FewFish, small ones come faster; from ManyFish on, none come. Formations only
    /// come below MostFish.
    /// </summary>
    private const int FewFish = 45;
    private const int ManyFish = 68;
    private const int MostFish = 90;

    /// <summary>Fish that are worth less are small.</summary>
    private const int WorthOfMiddle = 12;

    private const float SecondsToWave = 300;
    private const float WaveSeconds = 6.5f;
    private const float FormationSeconds = 25;
    private const float FormationInterval = 5;
    private const float SecondsToRestart = SecondsToWave + WaveSeconds + FormationSeconds;

    private readonly Random m_Chance;
    private readonly Action<NetCmdType, NetCmdBase> m_Tell;
    private readonly Traffic m_Traffic;
    private readonly Bag m_Small;
    private readonly Bag m_Packets;
    private readonly Bag m_Formations;
    private readonly Bag[] m_LargerFish;
    private float m_Time;
    private float m_NextFormation;
    private ushort m_NextID = 1;
    private bool m_IsFromLeft;

    public Sea(TableRules rules, TableInfo room, Random chance, Action<string> log, Action<NetCmdType, NetCmdBase> tell)
    {
        m_Chance = chance;
        m_Tell = tell;
        m_Traffic = new(rules.Paths, chance);
        var plan = rules.PlanOf(room);
        var tank = new FishTank(rules.Paths, rules.Fish, chance, log);
        Fish = new(tank);
        var all = Launch.All(rules, room, plan);
        var packets = all.FindAll(HasPacket);
        var formations = all.FindAll(launch => launch.IsFormation && !HasPacket(launch));
        var schools = all.FindAll(launch => !launch.IsFormation && !HasPacket(launch));

        var worthOfGreat = rules.Fish.BossFishRate;
        var worthOfGiant = rules.Fish.BossFishRateShowBossComming;
        // The order counts: each bag draws a random number when it is created.
        m_Formations = new(formations, FormationInterval, chance);
        m_Small = BagOfSchools(fromWorth: 0, belowWorth: WorthOfMiddle, seconds: plan.Small);
        m_LargerFish =
        [
            BagOfSchools(fromWorth: WorthOfMiddle, belowWorth: worthOfGreat, seconds: plan.Middle),
            BagOfSchools(fromWorth: worthOfGreat, belowWorth: worthOfGiant, seconds: plan.Great),
            BagOfSchools(fromWorth: worthOfGiant, belowWorth: uint.MaxValue, seconds: plan.Giant),
        ];
        m_Packets = new(packets, plan.Packet, chance);

        bool HasPacket(Launch launch) => rules.Fish.HongBaoFishID.Contains(launch.Leader);

        Bag BagOfSchools(uint fromWorth, uint belowWorth, float seconds)
        {
            var offered = schools.FindAll(launch => launch.Worth >= fromWorth && launch.Worth < belowWorth);
            return new(offered, seconds, chance);
        }
    }

    public SceneFishMgr Fish { get; }

    /// <summary>Seconds until the wave; 0 or less while it rolls and while the formations swim.</summary>
    public float UntilWave => SecondsToWave - m_Time;

    /// <summary>Whether the wave is rolling. There is nothing to shoot at then.</summary>
    public bool IsSwept => m_Time is >= SecondsToWave and < SecondsToWave + WaveSeconds;

    public void Step(float seconds)
    {
        Fish.Update(seconds);
        m_Traffic.Step(seconds);
        var wasBeforeWave = m_Time < SecondsToWave;
        m_Time += seconds;
        var isBeforeWave = m_Time < SecondsToWave;
        // The phases, in the order in which they follow each other.
        if (isBeforeWave)
            SendSchools(seconds);
        else if (wasBeforeWave)
            Sweep();
        else if (m_Time < SecondsToRestart)
            SendFormationIfDue();
        else
            m_Time = 0; // the next five minutes begin
    }

    /// <summary>Sends a formation now and then. The first one is due when the wave is over.</summary>
    private void SendFormationIfDue()
    {
        if (m_Time < m_NextFormation || Fish.FishNum >= MostFish)
            return;
        m_NextFormation = m_Time + FormationInterval;
        SendNext(m_Formations);
    }

    private void SendSchools(float seconds)
    {
        var hasFewFish = Fish.FishNum < FewFish;
        if (Fish.FishNum < ManyFish)
            SendIfDue(m_Small, seconds, haste: hasFewFish ? 2.5f : 1);
        foreach (var bag in m_LargerFish)
            SendIfDue(bag, seconds);
        // Red packet fish only come while another boss fish is there. Both play the bosses' music: by turns they would
        // leave no time for the room's own.
        var hasBoss = Fish.FishList.Any(static fish => fish is { IsBossFish: true, IsHongBaoFish: false });
        SendIfDue(m_Packets, seconds, haste: hasBoss ? 2 : 0);
    }

    /// <param name="haste">How many times as fast as usual the time to the next launch passes; 0 stops it.</param>
    private void SendIfDue(Bag kind, float seconds, float haste = 1)
    {
        var isDue = kind.CountDown(seconds, haste);
        if (isDue)
            SendNext(kind);
    }

    private void Sweep()
    {
        var clearType = (byte)m_Chance.Next(2);
        m_Tell(NetCmdType.CMD_CLEAR_SCENE, new NetCmdClearScene { ClearType = clearType });
        Fish.ClearAllFish();
        m_NextFormation = SecondsToWave + WaveSeconds;
    }

    private void SendNext(Bag bag)
    {
        m_IsFromLeft = !m_IsFromLeft;
        var (launch, path) = bag.Draw(m_IsFromLeft, m_Traffic);
        if (m_NextID + launch.FishCount >= FishSetting.FISH_MAX_NUM)
            m_NextID = 1;
        var cmd = new NetCmdFish
        {
            GroupID = launch.Layout,
            PathID = path,
            StartID = m_NextID,
        };
        m_NextID += (ushort)launch.FishCount;
        Fish.LaunchFish(cmd, 0);
        m_Tell(NetCmdType.CMD_FISH, cmd);
    }
}
