/*
 * Registers scenes of the gem game: the board, the door that opens with the last key, the shop,
 * the final prize and the question on leaving. Scenes that need the table first send a successful
 * join, and only then press its buttons. TakeLastKey builds a whole board by hand, while the pearl
 * scene drives the prize window itself, frame by frame.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Games.Gems;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Gems : Sample
{
    public Gems()
    {
        Prepare<GameQuibUI>(static _ => Play());
        Prepare<QuibFinalGet>(static _ => Play());
        Fill<QuibFinalGet>(static window => window.Show(1_286_507_500, 7_500, static () => { }));
        Scene("GemsDoor", static () => TakeLastKey(5.2f));
        Scene("GemsShop", static () =>
        {
            Play();
            Hear(CMD_LC_QuibRoleJoinTable, new LC_Cmd_QuibRoleJoinTable { Result = true });
            Tap("Right/Pay");
        });
        Scene("GemsPearl", static () =>
        {
            Play();
            var window = new QuibFinalGet();
            window.Show(1_286_507_500, 7_500, static () => { });
            Step(0.5f);
            Tap("QuibFinalGet/BtnBegin");
            // cTarget 2 counts from zero: it picks the prize 11,250 from pDragonBall, and the loop
            // below watches slot 2 for the same reason.
            Hear(CMD_LC_MG_QuibRoleGameInfo, new CL_QuibGameInfo
            {
                Result = true,
                pData = new ushort[QuibStacks.Words],
                pDragonBall = [1, 2, 11_250, 4, 5],
                cTarget = 2,
            });
            // Updates the window as the game does in each frame, until the slot lights up.
            var rays = RunningClient.Current.Stage.Find("QuibFinalGet/Slots")![2].At("Rays");
            // Stops after 600 updates of 0.02 seconds, 12 seconds in all, even if the rays never
            // show.
            for (var frame = 0; frame < 600 && !rays.Shown; frame++)
                window.Update(0.02f);
        });
        Prepare<QuibExit>(static _ => Play());
        Fill<QuibExit>(static window => window.Ask(1_286_507_500, 7_500, static _ => { }));
    }

    /// <summary>
    /// Shows the gem game <paramref name="seconds"/> after the last key for the first door has appeared. No equal gems
    /// are next to each other, so none disappear.
    /// </summary>
    private static void TakeLastKey(float seconds)
    {
        Play();
        Hear(CMD_LC_QuibRoleJoinTable, new LC_Cmd_QuibRoleJoinTable { Result = true });
        Hear(CMD_LC_QuibGetStageAndBrickLeft, new LC_Cmd_GetStageAndBrickLeft { BrickLeft = 1 });
        Tap("Right/BtnStart");
        // Down a stack the value grows by 1 modulo 5, and to the next stack by 2, so neighbours
        // always differ. Stack 0 starts 1, 2, 3 and stack 1 starts 3, 4, 5. Changing the factor 2
        // to 5 would make whole rows equal.
        DiamondType[][] stacks =
        [
            .. Enumerable
                .Range(0, QuibStacks.Count)
                .Select(static x =>
                    Enumerable.Range(0, QuibStacks.High).Select(y => (DiamondType)((x * 2 + y) % 5 + 1)).ToArray()
                ),
        ];
        // Replaces the gem of value (1 * 2 + 3) % 5 + 1 = 1. It must happen before Zip, which
        // takes the stacks for the message.
        stacks[1][3] = DiamondType.GoldKey;
        var info = new CL_QuibGameInfo
        {
            Result = true,
            lNowPoint = 3300,
            pDragonBall = new uint[QuibStacks.Targets],
        };
        QuibStacks.Zip(stacks, info);
        Hear(CMD_LC_MG_QuibRoleGameInfo, info);
        Step(seconds);
    }
}
