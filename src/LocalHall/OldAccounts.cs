using System.Text.Json;
using System.Text.Json.Nodes;
using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall;

/// <summary>Imports the players of older halls, which kept them in one JSON file.</summary>
internal static class OldAccounts
{
    private static readonly JsonSerializerOptions m_Format = new() { IncludeFields = true };

    /// <returns>False if the file can't be read; true if it was imported, or if there is none.</returns>
    public static bool TryTakeOver(string file, Hall hall)
    {
        try
        {
            if (LocalFile.Read(file) is not { } bytes)
                return true;
            foreach (var (account, role) in ReadAll(bytes))
                hall.Accounts.TryAdd(account, role);
            hall.BookFile.Commit();
            if (!hall.BookFile.IsFailing)
                File.Move(file, file + ".old", overwrite: true);
            return true;
        }
        catch (Exception fault) when (
            fault is JsonException or InvalidOperationException or ArgumentException or UnauthorizedAccessException
        )
        {
            // Somebody may have edited the file. It is kept under another name, so that the mistake can be found, and
            // all players start again.
            hall.Log($"The players in {file} can't be read: {fault.Message}");
            LocalFile.MoveAside(file);
            return false;
        }
    }

    /// <summary>
    /// Reads all players in the file. Throws if one of them isn't complete, or if two have the same ID.
    /// </summary>
    private static List<(Account Account, tagRoleInfo Role)> ReadAll(byte[] file)
    {
        var players = new List<(Account, tagRoleInfo)>();
        var userIDs = new HashSet<uint>();
        var entries = JsonSerializer.Deserialize<List<JsonObject?>>(file, m_Format) ?? [];
        foreach (var player in entries)
        {
            var account = player.Deserialize<Account>(m_Format);
            var role = player?["Role"].Deserialize<tagRoleInfo>(m_Format);
            var isAccountComplete = account is { Name: not null, Password: not null };
            var isRoleComplete = role is { dwUserID: not 0, NickName: not null };
            if (!isAccountComplete || !isRoleComplete || userIDs.Contains(role!.dwUserID))
                throw new JsonException("Not everybody in it is somebody.");
            userIDs.Add(role.dwUserID);
            players.Add((account!, role));
        }
        return players;
    }
}
