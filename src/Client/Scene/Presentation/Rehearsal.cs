using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// While the room opens, shows everything that a table may need, once and too faint to be seen. Pictures and texts are
/// painted when first used, and that would make a great catch stutter.
/// </summary>
internal sealed class Rehearsal
{
    private const int PicturesEachFrame = 10;
    private const int StylesEachFrame = 3;

    /// <summary>Panels that are shown as soon as the room opens: the player must not see them being built.</summary>
    private static readonly Type[] m_Panels = [typeof(SkillBar), typeof(SeatPanel), typeof(SceneHongBao)];

    private static readonly string[] m_Templates =
    ["BossComingEffect", "BossFishResult", "HongBaoFishResult", "FishBox", "FishCard", "Wonderful_UI"];

    private readonly Node m_Layer;

    public Rehearsal(Node parent, IEnumerable<Picture> pictures)
    {
        m_Layer = new("Rehearsal", parent) { Alpha = 0.001f };
        m_Layer.Stage!.Schedule.Run(m_Layer, Show([.. pictures]));
    }

    public void End() => m_Layer.Drop();

    /// <summary>Draws everything once, a little in each frame, so that it is ready when the table needs it.</summary>
    private IEnumerable<Wait> Show(Picture[] pictures)
    {
        // Starts to paint the pictures on other threads, while the rest is shown.
        foreach (var picture in pictures)
            _ = m_Layer.Stage!.Prepare(picture);

        foreach (var panel in m_Panels)
        {
            var layout = ResManager.Instance.LoadLayout(panel);
            var copy = layout?.CopyUnder(m_Layer);
            // Without a name, so that a search by name finds the table's own panel.
            copy?.Name = "";
        }

        yield return Wait.Frame;

        // Templates first, because they take longest: if the room opens early, little is left.
        foreach (var name in m_Templates)
        {
            var template = ResManager.Instance.LoadObject<Node>(name, "SceneRes/UI/", ResType.SceneRes);
            template?.CopyUnder(m_Layer);
            yield return Wait.Frame;
        }

        var sheet = m_Layer.Add(new Stamps());
        foreach (var batch in pictures.Chunk(PicturesEachFrame))
        {
            foreach (var picture in batch)
                sheet.Add(new(picture, At: default, Size: new(1), Turn: 0, Colour.White));
            yield return Wait.Frame;
        }

        foreach (var batch in Amounts.Styles.Chunk(StylesEachFrame))
        {
            foreach (var style in batch)
            {
                var digits = new Node("Digits", m_Layer);
                digits.Add(new Label { Style = style, Text = "+0123456789" });
            }

            yield return Wait.Frame;
        }
    }
}
