namespace Dorvane.Client.Net;

/// <summary>Numbers that client and servers must have in common. Their values have no meaning.</summary>
public static class ServerAgreement
{
    /// <summary>First four bytes of the gateway's reply, by which the client recognises it.</summary>
    public const uint CheckWord = 0x44564E01;

    /// <summary>
    /// Each byte of a scrambled download is combined with this one (XOR). The client asks for scrambling if a network
    /// on the way blocks the original data.
    /// </summary>
    public const byte ScrambleByte = 0x5A;

    public const uint LinearRandSeed = 20011;
    public const uint LinearRandMultiplier = 1103515245;
    public const uint LinearRandAddend = 12345;
    public const uint LinearRandModulus = 32749;

    /// <summary>
    /// For the score token of Penguin Run, which needs one random number for every (seed % modulus + offset) metres.
    /// The offset is the larger number, so that this distance stays well above one metre even if the seed is negative.
    /// </summary>
    public const int RunnerTokenModulus = 17;
    public const int RunnerTokenOffset = 23;
}
