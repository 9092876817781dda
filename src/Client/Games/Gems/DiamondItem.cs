/*
 * Draws one gem or key on a scene node and animates it. Reset gives the node a kind and a place
 * and undoes what earlier motions may have left, so call it before using an item again. Fall and
 * Sparkle chain their steps through Done callbacks; without a stage they start no motion.
 */
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Gems;

/// <summary>A gem or a key on the screen.</summary>
public sealed class DiamondItem(Node node)
{
    public Node Node => node;

    public DiamondType Kind { get; private set; }

    /// <summary>
    /// Kinds up to FAKE_GEM have no picture. IsDefined also rejects values without a name, which
    /// would otherwise be written as a number, such as "Gems/200".
    /// </summary>
    public static string PictureOf(DiamondType kind) =>
        kind > DiamondType.FAKE_GEM && Enum.IsDefined(kind) ? $"Gems/{kind}" : "";

    public void Reset(DiamondType kind, Vector3 place)
    {
        Kind = kind;
        node.SetSprite("Gem", PictureOf(kind));
        node.At("Glint").Shown = false;
        node.Shown = true;
        node.Alpha = 1;
        node.Scale = Vector3.One;
        node.Turn = Quaternion.Identity;
        node.Place = place;
    }

    /// <summary>Drops the gem to a position; it is squashed for a moment when it lands.</summary>
    public void Fall(Vector3 to, float seconds, float delay)
    {
        node.Stage?.Motions.Place(node, null, to, seconds, new(Ease.In, delay, Done: Squash));

        void Squash() =>
            node.Stage?.Motions.Scale(node, new(1.16f, 0.8f, 1), Vector3.One, 0.24f, new(Ease.Spring));
    }

    /// <summary>Shows a short glint on the gem.</summary>
    public void Sparkle()
    {
        var glint = node.At("Glint");
        glint.Shown = true;
        var turned = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 1.5f);
        // The turn takes 0.7 seconds, as long as growing and shrinking together (0.35 + 0.35), so
        // the glint turns until it vanishes.
        node.Stage?.Motions.Turn(glint, Quaternion.Identity, turned, 0.7f);
        node.Stage?.Motions.Scale(glint, Vector3.Zero, Vector3.One, 0.35f, new(Ease.Out, Done: Shrink));

        void Shrink() => node.Stage?.Motions.Scale(glint, null, Vector3.Zero, 0.35f, new(Ease.In, Done: Hide));

        void Hide() => glint.Shown = false;
    }
}
