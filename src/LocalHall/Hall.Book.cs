using Dorvane.Engine.Hosting;
using Dorvane.LocalHall.Features;

namespace Dorvane.LocalHall;

/// <summary>The database's path, the import of older data, and what players are told if data is lost.</summary>
public sealed partial class Hall
{
    /// <summary>
    /// The path of the database file. Only a hall with a fixed port has one: null if the port is 0, since the data is
    /// in memory only then.
    /// </summary>
    private static string? BookOf(IHost host, ushort logOnPort, string? home)
    {
        if (logOnPort == 0)
            return null;
        var folder = home ?? host.Device.DataFolder;
        return Path.Combine(folder, "server", "book.db");
    }

    /// <summary>Imports the players of an older hall into a new database.</summary>
    /// <returns>False if their file can't be read; true if there is nothing to import, too.</returns>
    private bool TryTakeOverOldAccounts()
    {
        if (!BookFile.IsNew || BookFile.Path is not { } path)
            return true;
        var file = Path.Combine(Path.GetDirectoryName(path)!, "accounts.json");
        return OldAccounts.TryTakeOver(file, this);
    }

    /// <summary>
    /// Has the players' main records compared and saved at the end of this transaction. Fish rooms keep a player's
    /// <see cref="Player.Balances"/> for many transactions, so the money of shots and catches would not be saved
    /// otherwise.
    /// </summary>
    private void KeepMoney()
    {
        foreach (var player in Entrance.Known)
            _ = player.Balances;
    }

    /// <summary>
    /// Tells players that a part of their records was lost. That goes by mail, which also reaches those who are
    /// offline.
    /// </summary>
    private void TellLosses()
    {
        uint[] owners = [.. BookFile.WithLosses];
        BookFile.WithLosses.Clear();
        foreach (var owner in owners)
            if (Accounts.Find(owner) is { } player)
                Get<MailBox>().Send(
                    player,
                    "A part of your saved game can't be read: it was set aside, and begins anew.",
                    "你的存档有一部分无法读取，已另外保存，这部分重新开始。"
                );
    }

    private void OnFailingBook(Exception? fault)
    {
        if (fault is null)
        {
            Log("The book can be written again.");
            return;
        }
        Log("The book can't be written: " + fault.Message);
        Get<Notices>().Tell("The disk is full: what you win now may be lost.", "磁盘已满，现在赢得的可能会丢失。");
    }
}
