/*
 * Shows two windows of the hunt with the same server message, once before the hunt begins and once
 * while it runs.
 */
using Dorvane.Client.Games.BossHunt;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class BossHunt : Sample
{
    public BossHunt()
    {
        Prepare<QuorvikActivity>(static _ => Open(until: 754));
        Prepare<QuorvikMainUI>(static _ => Open(until: -100));
    }

    /// <summary>
    /// The argument counts seconds from now to the start of the hunt: 754 is 12 minutes 34 seconds
    /// ahead, and -100 means it began 100 seconds ago.
    /// </summary>
    private static void Open(int until)
    {
        Play();
        var now = SystemTime.Instance.GetSystemTimeTotalSecond();
        Hear(CMD_LC_LoadHuntingData, new LC_Pkt_LoadHuntingData
        {
            tmConsumeBeginTime = now - 200,
            tmConsumeEndTime = now + 1500,
            tmHuntingBeginTime = now + until,
            tmHuntingEndTime = now + 1500,
            nBulletNum = 17,
            nMaxBulletNum = 21,
            nConsumeReward = 1_820_400,
        });
    }
}
