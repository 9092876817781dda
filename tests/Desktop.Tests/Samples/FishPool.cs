/*
 * Registers scenes of the fish pool and its windows, seen either in the player's own pool or in a
 * friend's. Visit is the common start: it logs the player in if needed, asks for a pool and then
 * delivers the answer to that request itself. Sweeping, theft, search results and the log are
 * further messages sent on top of a visit.
 */
using Dorvane.Client.Games.FishPool;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class FishPool : Sample
{
    private const uint Me = 100286;
    private const uint Friend = 9_000_001;

    public FishPool()
    {
        Fill<TamselMainUI>(_ => Visit(Me, 23_450_000));
        Scene("PoolVisit", () => Visit(Friend, 812_345_678_000));
        // The new total must agree with the visit before it: 130,450,000 + 10,000 swept =
        // 130,460,000.
        Scene("PoolSweep", () =>
        {
            Visit(Me, 130_450_000);
            Hear(CMD_LC_CleanSafeBox, new LC_Pkt_CleanSafeBox
            {
                dwUserID = Me,
                dwOtherUserID = Me,
                nSafeBoxGlobel = 130_460_000,
                dwActionNum = 1,
                tmActionTime = Now,
                dwCleanGlobel = 10_000,
            });
            Step(1.6f);
        });
        Scene("PoolTheft", () =>
        {
            Visit(Friend, 3_000_000);
            Step(2);
            Hear(CMD_LC_StealSafeBox, new LC_Pkt_StealSafeBox
            {
                dwUserID = Me,
                dwOtherUserID = Friend,
                dwActionNum = 1,
                tmActionTime = Now,
                dwStealGlobel = 30_000,
            });
        });
        Prepare<TamselShop>(_ => Visit(Friend, 23_450_000));
        // Fill callbacks press controls inside the window, so they depend on the grid already
        // having entries with these names.
        Fill<TamselShop>(window => window.m_BaseWndObject!.At("Center/Grid/1").Need<PushButton>().Click());
        Prepare<TamselSell>(_ => Visit(Me, 23_450_000));
        Fill<TamselSell>(window => window.m_BaseWndObject!.At("Center/Grid/3").Need<PushButton>().Click());
        Prepare<TamselHelp>(_ => Visit(Me, 23_450_000));
        Prepare<TamselSearch>(_ => Visit(Me, 23_450_000));
        Fill<TamselSearch>(_ =>
            Hear(CMD_LC_QueryUserOnce, new LC_Cmd_QueryUserOnce
            {
                RoleInfo = new() { dwUserID = Friend, GameID = Friend, NickName = "大海捞金的小鱼干儿", dwFaceID = 9 },
            })
        );
        Prepare<TamselRank>(_ => Visit(Me, 23_450_000));
        Prepare<TamselLogPanel>(_ => Visit(Me, 23_450_000));
        // The same seven entries are sent twice, once for the player's own ID and once for ID 0.
        Fill<TamselLogPanel>(_ =>
        {
            Tell(Me);
            Tell(0);
        });
    }

    private static ulong Now => SystemTime.Instance.GetSystemTimeTotalSecond();

    private static void Visit(uint owner, long gold)
    {
        // Play runs only while there is no user ID. Once Me is set, a later visit keeps the
        // running session and only changes the pool.
        if (PlayerRole.Instance.RoleMe.GetUserID() == 0)
        {
            Play();
            PlayerRole.Instance.RoleMe.SetUserID(Me);
        }
        // The pool is requested before its answer arrives. The face follows from the owner: 100286
        // % 20 = 6 for Me and 9,000,001 % 20 = 1 for Friend.
        RoleTamsel.Instance.OnLoadTamsel(owner, EnterTamselType.Search);
        Hear(CMD_LC_LoadSafeBox, new LC_Pkt_LoadSafeBox
        {
            dwUserID = Me,
            dwOtherUserID = owner,
            nSafeBoxGlobel = gold,
            dwGameID = owner,
            dwFaceID = owner % 20,
            szNickName = owner == Me ? "深海里的猎人" : "CaptainJoe_1987",
            byVipLevel = 5,
        });
        GlobalHallUIMgr.Instance.ShutDownSystemTipsUI();
    }

    /// <summary>
    /// Amounts shrink with the divisor i * i * 7 + 1, which is 1, 8, 29 and so on up to 253; the +
    /// 1 avoids a division by zero for the first entry. Entry 1 gets 11,875,000 and a tax of
    /// 625,000, always 95 to 5 before rounding. Entries lie 7000 seconds apart, the newest first,
    /// so the last is 42,000 seconds old.
    /// </summary>
    private static void Tell(uint whose) =>
        Hear(CMD_LC_LoadSafeBoxLog, new LC_Pkt_LoadSafeBoxLog
        {
            dwUserID = Me,
            dwOtherUserID = whose,
            dwLogNum = 7,
            logs =
            [
                .. Enumerable
                    .Range(0, 7)
                    .Select(i => new SSafeBoxLog
                    {
                        dwUserID = Friend,
                        dwGameID = Friend,
                        szNickName = i % 2 == 0 ? "大海捞金的小鱼干儿" : "CaptainJoe_1987",
                        dwActionGlobel = 95_000_000 / (uint)(i * i * 7 + 1),
                        dwTaxGlobel = 5_000_000 / (uint)(i * i * 7 + 1),
                        tmActionTime = Now - (ulong)i * 7000,
                    }),
            ],
        });
}
