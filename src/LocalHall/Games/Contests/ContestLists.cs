namespace Dorvane.LocalHall.Games.Contests;

/// <summary>The ranking files of the last games in which players took part. Clients ask for no older ones.</summary>
internal sealed class ContestLists
{
    /// <summary>The number of ranking files that are kept for each contest.</summary>
    private const int Kept = 4;

    public List<Ended> Games { get; set; } = [];

    public byte[]? Find(byte contestID, DateTime end) =>
        Games.Find(game => game.MonthID == contestID && game.End == end)?.List;

    public void Put(byte contestID, DateTime end, byte[] list)
    {
        Games.RemoveAll(game => game.MonthID == contestID && game.End == end);
        Games.Add(new(contestID, end, list));
        while (Games.Count(game => game.MonthID == contestID) > Kept)
            Games.Remove(Games.First(game => game.MonthID == contestID));
    }

    internal sealed record Ended(byte MonthID, DateTime End, byte[] List);
}
