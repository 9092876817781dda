namespace Dorvane.Engine.Text;

/// <summary>The typefaces for texts.</summary>
public enum Face
{
    /// <summary>For long texts. It has the most characters, and provides those that other typefaces lack.</summary>
    Plain,

    /// <summary>For buttons and numbers.</summary>
    Strong,

    /// <summary>For titles with a letter size of at least 24 units.</summary>
    Title,

    /// <summary>For winnings. It has only digits and Latin letters of its own.</summary>
    Win,
}
