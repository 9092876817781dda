namespace Dorvane.Client.Config;

public sealed class SkillData
{
    public byte ID;
    public string name = "";

    /// <summary>
    /// Seconds until the skill can be used again. For auto fire and rapid fire: how many seconds they last.
    /// </summary>
    public float CDTime;

    public ushort ItemId;

    /// <summary>A fish caught with the skill brings its value times this, whatever the bullet rate.</summary>
    public ushort multiple;

    public List<SkillConsume> NumRequire = [];
    public ReductionData Reduction;

    /// <summary>The number of items that the next use costs.</summary>
    /// <param name="uses">How often the player has used the skill in this room.</param>
    public byte ConsumeCount(int uses)
    {
        foreach (var price in NumRequire)
            if (price.byorder > uses)
                return price.byCount;
        return NumRequire.Count > 0 ? NumRequire[^1].byCount : (byte)0;
    }
}
