/*
 * Turns the words of an attribute into fractions of a box's width and height, with Y counted
 * upwards.
 */
using System.Numerics;

namespace Dorvane.Engine.Layout;

/// <summary>Reads attributes that name a point of a box: "top right" is (1, 1), "left" is (0, 0.5).</summary>
internal static class Corners
{
    public static Vector2? Ask(Tag tag, string attribute)
    {
        // Null means that the attribute is absent, so that each caller can choose its own default.
        if (tag.Ask(attribute) is not { } text)
            return null;
        // An axis that no word names stays at 0.5, so "top" gives (0.5, 1).
        var point = new Vector2(0.5f);
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            point = word switch
            {
                "left" => point with { X = 0 },
                "right" => point with { X = 1 },
                "bottom" => point with { Y = 0 },
                "top" => point with { Y = 1 },
                "middle" => point,
                _ => throw tag.Fault($"{attribute} is made of left, right, top, bottom and middle, not \"{word}\""),
            };
        return point;
    }
}
