using System.Numerics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.FishPool;

/// <summary>
/// The rubbish that floats in the pool until the player cleans it, and the wave that sweeps it away to the right.
/// </summary>
/// <param name="wave">Takes a piece along as soon as its right edge reaches the middle of the piece.</param>
/// <param name="rubbish">Parent of the pieces.</param>
/// <param name="template">Copied for each piece. Its first child is the piece's sprite.</param>
public sealed class FishMoveCollier(Node wave, Node rubbish, Node template, Random chance)
{
    public const int Kinds = 9;

    /// <summary>Speed of the wave and the rubbish, in units a second. The positions below are horizontal.</summary>
    private const float Speed = 710;
    private const float WaveStartX = -1138.11f;
    private const float WaveEndX = 1500;
    private const float RemovedBeyondX = 2048;

    /// <summary>Smallest distance between two pieces of rubbish.</summary>
    private const float LeastDistance = 122;

    /// <summary>Most positions that are tried for a piece. With nine pieces, a free one is found long before.</summary>
    private const int MostDraws = 1000;

    private readonly HashSet<Node> m_Leaving = [];

    /// <summary>Whether the wave is running.</summary>
    public bool IsStart { get; private set; }

    public event Action? Ended;

    /// <summary>
    /// Tries random positions from <paramref name="draw"/> until one is far enough from all <paramref name="taken"/>
    /// ones.
    /// </summary>
    public static Vector2 GetVecter(IReadOnlyList<Vector2> taken, Func<Vector2> draw)
    {
        var place = draw();
        for (var draws = 1; draws < MostDraws; draws++)
        {
            var isFree = !taken.Any(other => Vector2.Distance(other, place) < LeastDistance);
            if (isFree)
                break;
            place = draw();
        }
        return place;
    }

    /// <summary>Adds pieces of rubbish, unless there are some already or the wave is running.</summary>
    public void CreaterRubbish(int num)
    {
        if (IsStart || rubbish.Children.Count > 0)
            return;
        var places = new List<Vector2>();
        for (var i = 0; i < num; i++)
        {
            // Tries random places until one is far enough from the other pieces.
            var place = GetVecter(places, RandomPlace);
            places.Add(place);
            var piece = template.CopyUnder(rubbish);
            piece.Shown = true;
            piece.Place = new(place, 0);
            piece[0].Need<Sprite>().Name = $"Pool/rubbish{chance.Next(Kinds)}";
        }

        Vector2 RandomPlace() => new(chance.Next(-500, 380), chance.Next(-200, 50));
    }

    public void ClearAllRubbish()
    {
        rubbish.DropChildren();
        m_Leaving.Clear();
    }

    public void StartMove()
    {
        IsStart = true;
        wave.Shown = true;
        wave.Place = new(WaveStartX, 0, 0);
    }

    public void Update(float delta)
    {
        var step = new Vector3(Speed * delta, 0, 0);
        if (IsStart)
        {
            wave.Place += step;
            TakeReachedPieces();
        }
        foreach (var piece in m_Leaving)
        {
            piece.Place += step;
            if (piece.Place.X > RemovedBeyondX)
                piece.Drop();
        }
        m_Leaving.RemoveWhere(static piece => piece.Gone);
        if (IsStart && wave.Place.X > WaveEndX)
            EndWave();
    }

    private void TakeReachedPieces()
    {
        var rightEdge = wave.Place.X + wave.Need<Widget>().Size.X / 2;
        foreach (var piece in rubbish.Children)
            if (piece.Place.X <= rightEdge)
                m_Leaving.Add(piece);
    }

    private void EndWave()
    {
        IsStart = false;
        wave.Shown = false;
        Ended?.Invoke();
    }
}
