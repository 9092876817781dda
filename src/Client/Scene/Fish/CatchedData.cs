namespace Dorvane.Client.Scene;

/// <summary>One catch, as the server decided it. Its fish, its coins and the player's records share it.</summary>
public sealed class CatchedData
{
    /// <summary>Who caught.</summary>
    public byte ClientSeat;

    public CatchedType CatchType;

    /// <summary>The cannon's kind, or the skill.</summary>
    public byte SubType;

    /// <summary>Of the whole catch.</summary>
    public int GoldNum;

    public byte RateIndex;

    public List<CatchFishData> FishList = [];

    /// <summary>How many of its coins have arrived.</summary>
    public byte GoldFinished;

    public byte byCrazyMultiple;
}
