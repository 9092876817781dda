using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Physics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Gems;

/// <summary>
/// Draws the gems on the board and lets them fall, burst and fly off. During a round, <see cref="QuibRound"/> decides
/// which gem is in which cell.
/// </summary>
/// <param name="parent">
/// Contains templates for a gem and an explosion, and for each level a node that marks the bottom left cell, in the
/// board's coordinates before scaling.
/// </param>
public sealed class QuibGems(Node parent, Random chance)
{
    private const float Pitch = 75;
    private const float WaitingHeight = 40;
    private const float StartHeight = 200;
    private const float FallSeconds = 0.2f;
    private const float BurstSeconds = 0.8f;

    /// <summary>Width of the board, to which the columns are scaled, however many there are.</summary>
    private const float BoardWidth = 450;

    /// <summary>How far below the board's origin gems that fly off disappear, before scaling.</summary>
    private const float VanishingDepth = 700;

    private readonly Node m_Board = new("Board", parent);

    private readonly Node m_Template = parent.At("DiamondItem");
    private readonly Node m_Flash = parent.At("baoza");
    private readonly Stack<DiamondItem> m_Pool = [];
    private readonly Bodies m_Bodies = new();
    private readonly List<(DiamondItem Gem, Body Body, float From)> m_Thrown = [];

    /// <summary>The gems of each column, from the bottom up.</summary>
    private List<DiamondItem>[] m_Stacks = [];

    /// <summary>The gem that waits above each column; null while there is none.</summary>
    private DiamondItem?[] m_WaitingGems = [];

    /// <summary>Position of the bottom left cell.</summary>
    private Vector3 m_First;
    private float m_UntilSparkle;

    public bool IsEmpty => m_Stacks.Length == 0;

    /// <summary>True while the board shows gems that belong to no round.</summary>
    public bool IsAtRest { get; private set; }

    /// <summary>
    /// Fills the board with gems to look at until a round begins. Equal gems are never next to each other.
    /// </summary>
    public void ShowIdle(tagQuibLevelConfig level)
    {
        Clear();
        SetUpBoard(level);
        IsAtRest = true;
        var kinds = new DiamondType[QuibStacks.Kinds];
        for (var gem = 0; gem < kinds.Length; gem++)
            kinds[gem] = QuibStacks.KindOf(level.Level, gem);
        chance.Shuffle(kinds);

        // In the table of levels, Row is the number of columns, and Col the number of rows.
        var columns = level.Row;
        var rows = level.Col;
        for (var x = 0; x < columns; x++)
        {
            for (var y = 0; y < rows; y++)
            {
                var gem = Lay(x, y, PlaceOf(x, y));
                m_Stacks[x].Add(gem);
            }
            m_WaitingGems[x] = Lay(x, rows, Above(x, WaitingHeight));
        }

        DiamondItem Lay(int x, int y, Vector3 place)
        {
            var gem = TakeSpareGem();
            // Neighbours are one kind apart in a column, and two kinds in a row.
            var kind = kinds[(2 * x + y) % kinds.Length];
            gem.Reset(kind, place);
            return gem;
        }
    }

    /// <summary>
    /// Drops the first gems of a round onto the board, each column from the bottom up, then shows the gem that waits
    /// above each column.
    /// </summary>
    public IEnumerable<Wait> Show(QuibRound round)
    {
        SetUpBoard(round.Level);
        var longest = 0f;
        for (var x = 0; x < m_Stacks.Length; x++)
        {
            var delay = 0f;
            for (var y = 0; y < round.Level.Col; y++)
            {
                delay += 0.3f * chance.NextSingle();
                var gem = DropNew(round[x, y], x, PlaceOf(x, y), FallSeconds, delay);
                m_Stacks[x].Add(gem);
            }
            longest = Math.Max(longest, delay);
        }
        yield return Wait.Seconds(longest + 0.3f);
        for (var x = 0; x < m_Stacks.Length; x++)
        {
            ShowNext(round, x, 0);
            yield return Wait.Frame;
        }
    }

    /// <summary>
    /// Refills the board after cells have been cleared: first the gems above them fall, then the one that waits above
    /// the column, then new ones.
    /// </summary>
    public IEnumerable<Wait> Fill(QuibRound round)
    {
        const float interval = 0.1f;
        var count = 0;
        for (var x = 0; x < m_Stacks.Length; x++)
            for (var y = 0; y < m_Stacks[x].Count; y++)
            {
                var gem = m_Stacks[x][y];
                var isInPlace = gem.Node.Place == PlaceOf(x, y);
                if (isInPlace)
                    continue;
                Drop(gem, PlaceOf(x, y), count * interval);
                count++;
            }
        yield return Wait.Seconds(count * interval + 0.5f);

        count = 0;
        for (var x = 0; x < m_Stacks.Length; x++)
            for (var y = m_Stacks[x].Count; y < round.Level.Col; y++)
            {
                AddGem(round, x, y, count * interval);
                count++;
            }
        yield return Wait.Seconds(count * interval + 0.5f);

        for (var x = 0; x < m_Stacks.Length; x++)
            if (m_WaitingGems[x] is null)
                ShowNext(round, x, x * interval);
    }

    public void Burst(IReadOnlyList<DiamondPos> cells)
    {
        foreach (var (x, y) in cells)
        {
            var gem = m_Stacks[x][y];
            // The gems are children of the scaled board, the flash isn't.
            var place = gem.Node.Place * m_Board.Scale;
            var splinterSize = 26 * m_Board.Scale.X;
            Flash(place, DiamondItem.PictureOf(gem.Kind), splinterSize);
            parent.Stage!.Motions.Scale(gem.Node, Vector3.One, new(1.35f), 0.16f, new(Ease.Out));
            parent.Stage!.Motions.Alpha(gem.Node, 1, 0, 0.2f);
            parent.Stage!.Schedule.After(BurstSeconds, parent, () => PutBack(gem));
        }
    }

    /// <summary>Removes gems from their columns after they have burst.</summary>
    public void Remove(IEnumerable<DiamondPos> cells)
    {
        foreach (var (x, y) in cells.OrderByDescending(static cell => cell.y))
            m_Stacks[x].RemoveAt(y);
    }

    /// <summary>Position of a cell, relative to the parent node.</summary>
    public Vector3 PlaceOf(DiamondPos cell) => PlaceOf(cell.x, cell.y) * m_Board.Scale;

    /// <summary>Shows an explosion with flying splinters.</summary>
    public void Flash(Vector3 place, string splinter, float size)
    {
        var flash = m_Flash.CopyUnder(parent);
        flash.Shown = true;
        flash.Place = place;
        var splinters = new Burst(splinter, size, count: 9, reach: 90, BurstSeconds);
        flash.Add(splinters);
        var light = flash.At("Light");
        parent.Stage!.Motions.Scale(light, new(0.3f), new(1.5f), 0.3f, new(Ease.Out));
        parent.Stage!.Motions.Alpha(light, 1, 0, 0.35f);
        parent.Stage!.Schedule.After(BurstSeconds - 0.05f, parent, flash.Drop);
    }

    /// <summary>Throws all gems up and off the screen.</summary>
    public void Scatter()
    {
        foreach (var gem in m_Stacks.SelectMany(static stack => stack))
            Throw(gem, chance.Next(120, 150));
        foreach (var gem in m_WaitingGems.OfType<DiamondItem>())
            Throw(gem, 120);
        m_Stacks = [];
        m_WaitingGems = [];
        IsAtRest = false;
    }

    public void Clear()
    {
        foreach (var (gem, _, _) in m_Thrown)
            PutBack(gem);
        m_Thrown.Clear();
        m_Bodies.Clear();
        ClearBoard();
    }

    public void Update(float delta)
    {
        m_Bodies.Step(delta);
        foreach (var (gem, body, from) in m_Thrown)
        {
            // A gem that flies to the right turns clockwise, to the left counter-clockwise.
            var angle = (from - body.Seen.X) * 0.01f;
            gem.Node.Place = new(body.Seen, 0);
            gem.Node.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
            gem.Node.Shown = body.Seen.Y > -VanishingDepth;
        }
        m_UntilSparkle -= delta;
        if (m_UntilSparkle <= 0 && !IsEmpty)
            SparkleAny();
    }

    private void SparkleAny()
    {
        var stack = m_Stacks[chance.Next(m_Stacks.Length)];
        if (stack.Count == 0)
            return;
        m_UntilSparkle = 0.1f + 0.3f * chance.NextSingle();
        stack[chance.Next(stack.Count)].Sparkle();
    }

    private void SetUpBoard(tagQuibLevelConfig level)
    {
        ClearBoard();
        m_First = parent.At($"Level{level.Level}").Place;
        m_Board.Scale = new(BoardWidth / (Pitch * level.Row));
        m_Stacks = [.. Enumerable.Range(0, level.Row).Select(static _ => new List<DiamondItem>())];
        m_WaitingGems = new DiamondItem?[level.Row];
    }

    private void ClearBoard()
    {
        foreach (var gem in m_Stacks.SelectMany(static stack => stack))
            PutBack(gem);
        foreach (var gem in m_WaitingGems.OfType<DiamondItem>())
            PutBack(gem);
        m_Stacks = [];
        m_WaitingGems = [];
        IsAtRest = false;
    }

    private Vector3 PlaceOf(int x, float y) => m_First + new Vector3(x, y, 0) * Pitch;

    private Vector3 Above(int x, float height) => new(m_First.X + x * Pitch, height, 0);

    /// <summary>
    /// Drops a gem onto the top of a column: the one that waits above it, or a new one if that has already fallen.
    /// </summary>
    private void AddGem(QuibRound round, int x, int y, float delay)
    {
        var place = PlaceOf(x, y);
        if (m_WaitingGems[x] is { } ahead)
        {
            Drop(ahead, place, delay);
            m_Stacks[x].Add(ahead);
            m_WaitingGems[x] = null;
        }
        else
        {
            var gem = DropNew(round[x, y], x, place, FallSeconds, delay);
            m_Stacks[x].Add(gem);
        }
    }

    private void ShowNext(QuibRound round, int x, float delay) =>
        m_WaitingGems[x] = DropNew(round.Ahead(x), x, Above(x, WaitingHeight), 0.1f, delay);

    private DiamondItem DropNew(DiamondType kind, int x, Vector3 to, float seconds, float delay)
    {
        var gem = TakeSpareGem();
        gem.Reset(kind, Above(x, StartHeight));
        // The gem stays invisible until its delay is over.
        parent.Stage!.Motions.Alpha(gem.Node, 0, 1, 0.05f, new(Delay: delay));
        Drop(gem, to, delay, seconds);
        return gem;
    }

    private DiamondItem TakeSpareGem() => m_Pool.TryPop(out var spare) ? spare : new(m_Template.CopyUnder(m_Board));

    private void Drop(DiamondItem gem, Vector3 to, float delay, float seconds = FallSeconds)
    {
        gem.Fall(to, seconds, delay);
        parent.Stage!.Schedule.After(delay, parent, PlayFall);

        static void PlayFall() => GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.baoshixialuodange);
    }

    private void Throw(DiamondItem gem, int upwardForce)
    {
        var place = gem.Node.Place;
        var body = new Body("Gem", new(place.X, place.Y), radius: 1) { IsFree = true, Gravity = 1 };
        m_Bodies.Add(body);
        body.Push(new(chance.Next(-120, 120), upwardForce));
        m_Thrown.Add((gem, body, place.X));
    }

    private void PutBack(DiamondItem gem)
    {
        gem.Node.Shown = false;
        m_Pool.Push(gem);
    }
}
