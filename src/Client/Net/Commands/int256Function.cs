namespace Dorvane.Client.Net.Commands;

/// <summary>Reads and changes the flags of an <see cref="int256"/>. Indexes wrap around: 256 is flag 0 again.</summary>
public static class int256Function
{
    public static void Clear(int256 p) => Array.Clear(p.Value);

    public static void SetBitStates(int256 p, uint n, bool state)
    {
        ref var states = ref p.Value[n >> 3 & 31];
        var bit = (byte)(1 << (int)(n & 7));
        states = (byte)(state ? states | bit : states & ~bit);
    }

    public static bool GetBitStates(int256 p, uint n) => (p.Value[n >> 3 & 31] >> (int)(n & 7) & 1) != 0;
}
