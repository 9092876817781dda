using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>The fish of one table: sends them out, and after five minutes a wave that sweeps all away before some swim in formation.</summary>
public sealed class Sea
{
    private const int FewFish = 45, ManyFish = 70, MostFish = 90, WorthOfMiddle = 12;

    private const float WaveTime = 300, Pause = 6.5f, Formations = 25, BetweenFormations = 5;

    private readonly Random m_Chance;
    private readonly Action<NetCmdType, NetCmdBase> m_Tell;
    private readonly Bag m_Small, m_Middle, m_Bosses, m_InFormation;
    private float m_Time, m_NextSmall, m_NextMiddle, m_NextBoss, m_NextFormation;
    private ushort m_NextID = 1;
    private bool m_IsFromLeft;

    public Sea(TableRules rules, TableInfo room, Random chance, Action<string> log, Action<NetCmdType, NetCmdBase> tell)
    {
        (m_Chance, m_Tell) = (chance, tell);
        Fish = new(new(rules.Paths, rules.Fish, chance, log));
        var all = Launch.All(rules, room);
        m_Small = Pack(launch => !launch.IsFormation && launch.Worth < WorthOfMiddle);
        m_Middle = Pack(launch => !launch.IsFormation && launch.Worth >= WorthOfMiddle && launch.Worth < rules.Fish.BossFishRate);
        m_Bosses = Pack(launch => !launch.IsFormation && launch.Worth >= rules.Fish.BossFishRate);
        m_InFormation = Pack(launch => launch.IsFormation);
        m_NextBoss = chance.Next(20, 40);

        Bag Pack(Func<Launch, bool> belongs) => new([.. all.Where(belongs)], chance);
    }

    public SceneFishMgr Fish { get; }

    /// <summary>Seconds; not positive while the wave rolls and the formations swim.</summary>
    public float UntilWave => WaveTime - m_Time;

    /// <summary>The wave rolls: there is nothing to shoot at.</summary>
    public bool IsSwept => m_Time is >= WaveTime and < WaveTime + Pause;

    public void Step(float seconds)
    {
        Fish.Update(seconds);
        var wasBefore = m_Time < WaveTime;
        m_Time += seconds;
        if (m_Time < WaveTime)
            SendOut();
        else if (wasBefore)
            Sweep();
        else if (m_Time >= WaveTime + Pause + Formations)
            m_Time = 0;
        else if (m_Time >= m_NextFormation && Fish.FishNum < MostFish)
        {
            m_NextFormation = m_Time + BetweenFormations;
            Send(m_InFormation);
        }
    }

    private void SendOut()
    {
        if (m_Time >= m_NextSmall && Fish.FishNum < ManyFish)
        {
            m_NextSmall = m_Time + (Fish.FishNum < FewFish ? 0.5f : 1.5f);
            Send(m_Small);
        }
        if (m_Time >= m_NextMiddle)
        {
            m_NextMiddle = m_Time + 6;
            Send(m_Middle);
        }
        if (m_Time >= m_NextBoss)
        {
            m_NextBoss = m_Time + m_Chance.Next(60, 90);
            Send(m_Bosses);
        }
    }

    private void Sweep()
    {
        m_Tell(NetCmdType.CMD_CLEAR_SCENE, new NetCmdClearScene { ClearType = (byte)m_Chance.Next(2) });
        Fish.ClearAllFish();
        m_NextFormation = WaveTime + Pause;
        (m_NextSmall, m_NextMiddle, m_NextBoss) = (0, 0, m_Chance.Next(10, 40));
    }

    private void Send(Bag kind)
    {
        m_IsFromLeft = !m_IsFromLeft;
        var launch = kind.Draw(m_IsFromLeft);
        if (m_NextID + launch.Sum >= FishSetting.FISH_MAX_NUM)
            m_NextID = 1;
        var cmd = new NetCmdFish
        {
            GroupID = launch.Layout,
            PathID = launch.Paths.Length == 0 ? (ushort)0 : launch.Paths[m_Chance.Next(launch.Paths.Length)],
            StartID = m_NextID,
        };
        m_NextID += (ushort)launch.Sum;
        Fish.LaunchFish(cmd, 0);
        m_Tell(NetCmdType.CMD_FISH, cmd);
    }
}
