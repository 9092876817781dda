using System.Text.Json;

namespace Dorvane.LocalHall;

/// <summary>All accounts. With a file they are still there after a restart.</summary>
internal sealed class AccountBook
{
    private static readonly JsonSerializerOptions m_Format = new() { IncludeFields = true, WriteIndented = true };

    private readonly string? m_File;
    private readonly Dictionary<string, Account> m_ByName = [];

    public AccountBook(string? file)
    {
        m_File = file;
        if (file is null || LocalFile.Read(file) is not { } bytes)
            return;
        try
        {
            foreach (var account in JsonSerializer.Deserialize<List<Account>>(bytes, m_Format) ?? [])
                m_ByName[account.Name] = account;
        }
        catch (JsonException)
        {
            // Somebody has edited it: he may find his mistake, and meanwhile all begin anew.
            File.Move(file, file + ".broken", overwrite: true);
        }
    }

    public IEnumerable<Account> All => m_ByName.Values;

    public Account? Find(string name) => m_ByName.GetValueOrDefault(name);

    public Account? Find(uint userID) => All.FirstOrDefault(account => account.Role.dwUserID == userID);

    /// <summary>False when the name is taken.</summary>
    public bool TryAdd(Account account) => m_ByName.TryAdd(account.Name, account);

    public void Save()
    {
        if (m_File is null)
            return;
        LocalFile.MakeFolder(Path.GetDirectoryName(m_File)!);
        LocalFile.TryWrite(m_File, JsonSerializer.SerializeToUtf8Bytes(All, m_Format));
    }
}
