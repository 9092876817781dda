/*
 * Checks what a valuable fish brings with it, a tune and a title on the screen, and that both go
 * when it does. A seated player receives the launch as a server message, and the tests then
 * destroy the fish directly or go back to the hall. Tunes are compared by the clip that the host's
 * voice 1 holds.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;
using Dorvane.Client.Scene;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Tests;

public sealed class BossAlarmTests : IDisposable
{
    private readonly SeatedPlayer m_Guest = new();
    private ushort m_NextID = 1;

    private IClip? Music => ((SilentSound)m_Guest.Client.Host.Sound).Voices[1].Clip;

    public void Dispose() => m_Guest.Dispose();

    [Fact]
    public void A_great_fish_has_a_tune_of_its_own_until_the_last_of_them_has_gone()
    {
        var room = Music;
        var first = Launch();
        var second = Launch();
        m_Guest.Step(0.1f);
        var boss = Music;
        Assert.NotEqual(room, boss);

        // The second fish is still there, so the tune must outlast the first.
        m_Guest.Scene.FishMgr.DestroyFish(first);
        Assert.Equal(boss, Music);
        m_Guest.Scene.FishMgr.DestroyFish(second);
        Assert.Equal(room, Music);
    }

    [Fact]
    public void A_great_fish_taunts_the_cannons_as_long_as_it_is_there()
    {
        var boss = Launch();
        m_Guest.Client.StepUntil(() => m_Guest.Client.Stage.Find("BossTitle") is not null, "it is on the screen");
        Assert.NotEqual("", Assert.Single(m_Guest.Client.Player.Texts("BossTitle")));

        m_Guest.Scene.FishMgr.DestroyFish(boss);
        Assert.Null(m_Guest.Client.Stage.Find("BossTitle"));
    }

    [Fact]
    public void Who_leaves_a_great_fish_behind_hears_the_lobby()
    {
        // The lobby's tune is started here to learn its clip, which the end of the test compares
        // with.
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound2);
        var lobby = Music;
        Launch();
        m_Guest.Step(0.1f);
        m_Guest.Scene.BackToHall(null);
        m_Guest.Step(0.5f);
        Assert.Equal(lobby, Music);
    }

    /// <summary>
    /// Launches a fish that is valuable enough for the boss music, but not for the drums that announce the greatest
    /// ones.
    /// </summary>
    private Fish Launch()
    {
        GroupDataList[] groups = [.. PathManager.Instance.File.Groups];
        // Takes a group of a single fish, so that one launch uses up one ID. If the table had no
        // such group, the index would be -1 and the lookup of its path would throw.
        var layout = Array.FindIndex(groups, static group =>
            group.GroupDataArray is [{ PosList.Length: 1 } one]
            && FishSetting.Instance.FishDataList[one.FishIndex].Gold is >= 80 and < 300
        );
        m_Guest.Receive(NetCmdType.CMD_FISH, new NetCmdFish
        {
            GroupID = (ushort)layout,
            PathID = groups[layout].PathList[0],
            StartID = m_NextID,
        });
        return m_Guest.Scene.FishMgr.FindFishByID(m_NextID++)!;
    }
}
