namespace Dorvane.Engine.Text;

/// <summary>The looks that letters have.</summary>
public enum Face
{
    /// <summary>For reading. It has the most characters, so it stands in where another face lacks one.</summary>
    Plain,

    /// <summary>For buttons and numbers.</summary>
    Strong,

    /// <summary>For titles from 24 units on.</summary>
    Title,

    /// <summary>For what was won: digits and Latin letters.</summary>
    Win,
}
