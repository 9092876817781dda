using Dorvane.Client.Games.Runner;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Input;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Runner : Sample
{
    public Runner()
    {
        Prepare<SkellanUI>(static _ => Play());
        Prepare<SkellanRank>(static _ => Play());
        Scene("SkellanReady", static () => Begin(1.5f));
        Scene("SkellanRun", static () =>
        {
            Begin(3);
            Fly(4.6f);
        });
        Scene("SkellanExit", static () =>
        {
            Begin(3.3f);
            Tap("Top/Back");
        });
        Scene("SkellanResult", static () =>
        {
            Begin(6);
            Hear(CMD_MC_SkellanGameOver, new MC_Pkt_SkellanGameOver());
            Step(0.5f);
        });
    }

    /// <summary>
    /// Starts a run, and shows it <paramref name="seconds"/> after the fee was paid. Nobody steers the penguin.
    /// </summary>
    private static void Begin(float seconds)
    {
        Play();
        Hear(CMD_MC_SkellanRoleJoinTable, new MC_Pkt_SkellanRoleJoinTable { byResult = 1 });
        Step(0.5f);
        Tap("Center/EnterGame", 0.1f);
        Hear(CMD_MC_SkellanGameStart, new MC_Pkt_SkellanGameStart());
        Step(seconds);
    }

    /// <summary>Taps whenever the penguin sinks below the middle of the screen, and once more at the end.</summary>
    private static void Fly(float seconds)
    {
        var stage = RunningClient.Current.Stage;
        for (var time = 0f; time < seconds; time += 0.1f)
        {
            if (stage.Find("Scene/Player")!.Place.Y < 0)
                stage.Touches.Take(new(InputKind.Press, default));
            Step(0.1f);
        }
        stage.Touches.Take(new(InputKind.Press, default));
    }
}
