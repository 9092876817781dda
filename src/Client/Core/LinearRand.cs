using Dorvane.Client.Net;

namespace Dorvane.Client.Core;

/// <summary>
/// A small pseudo-random number generator. The hall uses the same one to check the client, so both must produce the
/// same numbers.
/// </summary>
public sealed class LinearRand
{
    private uint m_Seed = ServerAgreement.LinearRandSeed;

    public void srand(uint seed) => m_Seed = seed;

    public uint rand()
    {
        var next = unchecked(m_Seed * ServerAgreement.LinearRandMultiplier + ServerAgreement.LinearRandAddend);
        m_Seed = next % ServerAgreement.LinearRandModulus;
        return m_Seed;
    }
}
