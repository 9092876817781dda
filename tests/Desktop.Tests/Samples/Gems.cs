using Dorvane.Client.Games.Gems;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Gems : Sample
{
    public Gems()
    {
        Prepare<GameQuibUI>(static _ => Play());
        Prepare<QuibFinalGet>(static _ => Play());
    }
}
