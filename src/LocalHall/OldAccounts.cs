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
            var players = (JsonSerializer.Deserialize<List<JsonObject?>>(bytes, m_Format) ?? []).ConvertAll(
                static player =>
                    (
                        Account: player.Deserialize<Account>(m_Format),
                        Role: player?["Role"].Deserialize<tagRoleInfo>(m_Format)
                    )
            );
            if (
                players.Exists(static player =>
                    player
                        is not
                        {
                            Account: { Name: not null, Password: not null },
                            Role: { dwUserID: not 0, NickName: not null }
                        }
                )
                || players.DistinctBy(static player => player.Role!.dwUserID).Count() < players.Count
            )
                throw new JsonException("Not everybody in it is somebody.");
            foreach (var (account, role) in players)
                hall.Accounts.TryAdd(account!, role);
            hall.BookFile.Commit();
            if (!hall.BookFile.IsFailing)
                File.Move(file, file + ".old", overwrite: true);
            return true;
        }
        catch (Exception fault)
            when (fault
                    is JsonException
                        or InvalidOperationException
                        or ArgumentException
                        or UnauthorizedAccessException
            )
        {
            // Somebody may have edited the file. It is kept under another name, so that the mistake can be found, and
            // all players start again.
            hall.Log($"The players in {file} can't be read: {fault.Message}");
            LocalFile.MoveAside(file);
            return false;
        }
    }
}
