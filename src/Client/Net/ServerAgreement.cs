namespace Dorvane.Client.Net;

/// <summary>Numbers without a meaning of their own. Client and servers only have to use the same ones.</summary>
public static class ServerAgreement
{
    /// <summary>Begins the gateway's reply.</summary>
    public const uint CheckWord = 0x44564E01;

    /// <summary>Covers downloaded bytes that a network on the way refuses to let through as they are.</summary>
    public const byte ScrambleByte = 0x5A;

    public const uint LinearRandSeed = 20011;
    public const uint LinearRandMultiplier = 1103515245;
    public const uint LinearRandAddend = 12345;
    public const uint LinearRandModulus = 32749;

    /// <summary>Of the runner's score token. The offset is the larger one, so that no seed asks for a draw a metre.</summary>
    public const int RunnerTokenModulus = 17, RunnerTokenOffset = 23;
}
