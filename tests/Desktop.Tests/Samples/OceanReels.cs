using Dorvane.Client.Games.OceanSlot;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class OceanReels : Sample
{
    public OceanReels()
    {
        Prepare<Ploom_Main>(static _ => Play());
        Prepare<Ploom_Bet>(static _ => Play());
        Prepare<Ploom_LuckShell>(static _ => Play());
    }
}
