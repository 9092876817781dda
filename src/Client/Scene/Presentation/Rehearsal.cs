using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// Shows all that a table may show once while the room opens, too faint for any eye. Things are painted at their first use, and a great catch must not stutter.
/// </summary>
internal sealed class Rehearsal
{
    private const int PicturesEachFrame = 10, StylesEachFrame = 3;

    /// <summary>They are there when the room opens: it must not build up before the player's eyes.</summary>
    private static readonly Type[] m_Panels = [typeof(SkillBar), typeof(SeatPanel), typeof(SceneHongBao)];

    private static readonly string[] m_Templates = ["BossComingEffect", "BossFishResult", "HongBaoFishResult", "FishBox", "FishCard", "Wonderful_UI"];

    private readonly Node m_Stage;

    public Rehearsal(Node parent, IEnumerable<Picture> pictures)
    {
        m_Stage = new("Rehearsal", parent) { Alpha = 0.001f };
        m_Stage.Stage!.Schedule.Run(m_Stage, Show([.. pictures]));
    }

    public void End() => m_Stage.Drop();

    private IEnumerable<Wait> Show(Picture[] pictures)
    {
        // Other threads paint them while the rest is shown.
        foreach (var picture in pictures)
            _ = m_Stage.Stage!.Prepare(picture);
        // Who looks for one of them by its name means the table's own.
        foreach (var panel in m_Panels)
            ResManager.Instance.LoadLayout(panel)?.CopyUnder(m_Stage).Name = "";
        yield return Wait.Frame;
        // The dearest first: should the room open sooner, little is left.
        foreach (var template in m_Templates)
        {
            ResManager.Instance.LoadObject<Node>(template, "SceneRes/UI/", ResType.SceneRes)?.CopyUnder(m_Stage);
            yield return Wait.Frame;
        }
        var sheet = m_Stage.Add(new Stamps());
        foreach (var some in pictures.Chunk(PicturesEachFrame))
        {
            foreach (var picture in some)
                sheet.Add(new(picture, default, new(1), 0, Colour.White));
            yield return Wait.Frame;
        }
        foreach (var some in Amounts.Styles.Chunk(StylesEachFrame))
        {
            foreach (var style in some)
                new Node("Digits", m_Stage).Add(new Label { Style = style, Text = "+0123456789" });
            yield return Wait.Frame;
        }
    }
}
