using System.Buffers.Binary;
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Games.Runner;

/// <summary>
/// The player's longest run of the day. It is kept in a small local file for each player: the distance and the time
/// when it was saved.
/// </summary>
public sealed class SkellanOldScore
{
    private const int Size = 8;

    private (uint Score, uint Time) m_Best;

    /// <summary>The best run before <see cref="m_Best"/>, which the hall may still reject.</summary>
    private (uint Score, uint Time) m_PreviousBest;

    /// <summary>Distance of the day's longest run; 0 once a new day has begun.</summary>
    public uint oldScore
    {
        get
        {
            var endOfItsDay = GameDay.At(TimeOf(m_Best.Time)).NextRefresh;
            return TimeOf(Now) > endOfItsDay ? 0 : m_Best.Score;
        }
    }

    private static string FileName =>
        string.Create(CultureInfo.InvariantCulture, $"SkellanDistance{PlayerRole.Instance.RoleMe.GetUserID()}.dat");

    private static uint Now => SystemTime.Instance.GetSystemTimeTotalSecond();

    public void LoadOldScore()
    {
        m_Best = default;
        if (RuntimeInfo.Instance.GetLocalFile(FileName) is not { Length: >= Size } file)
            return;
        m_Best.Score = BinaryPrimitives.ReadUInt32LittleEndian(file);
        m_Best.Time = BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(4));
    }

    /// <summary>Saves a run's distance as the day's best, unless it is shorter than the best so far.</summary>
    public void SaveOldScore(uint score)
    {
        if (score < oldScore)
            return;
        m_PreviousBest = m_Best;
        SaveBest((score, Now));
    }

    /// <summary>
    /// Restores the previous best after the hall has rejected a run of this distance, if that run had become the best.
    /// </summary>
    public void RestorePreviousBest(uint score)
    {
        if (score == m_Best.Score)
            SaveBest(m_PreviousBest);
    }

    /// <summary>
    /// Remembers the best run and writes it to the file. If the file can't be written, the value lasts until the
    /// program ends.
    /// </summary>
    private void SaveBest((uint Score, uint Time) best)
    {
        m_Best = best;
        var file = new byte[Size];
        BinaryPrimitives.WriteUInt32LittleEndian(file, best.Score);
        BinaryPrimitives.WriteUInt32LittleEndian(file.AsSpan(4), best.Time);
        RuntimeInfo.Instance.SaveLocalFile(FileName, file);
    }

    private static DateTime TimeOf(uint second) => SystemTime.Instance.GetDateTimeByTotalSec(second);
}
