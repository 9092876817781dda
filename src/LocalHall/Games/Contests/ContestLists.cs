namespace Dorvane.LocalHall.Games.Contests;

/// <summary>The ranking files of the last games in which players took part. Clients ask for no older ones.</summary>
internal sealed class ContestLists
{
    private const int Kept = 4;

    public List<Ended> Games { get; set; } = [];

    public byte[]? Find(byte month, DateTime end) => Games.Find(game => game.MonthID == month && game.End == end)?.List;

    public void Put(byte month, DateTime end, byte[] list)
    {
        Games.RemoveAll(game => game.MonthID == month && game.End == end);
        Games.Add(new(month, end, list));
        while (Games.Count(game => game.MonthID == month) > Kept)
            Games.Remove(Games.First(game => game.MonthID == month));
    }

    internal sealed record Ended(byte MonthID, DateTime End, byte[] List);
}
