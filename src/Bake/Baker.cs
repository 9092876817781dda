using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Dorvane.Bake;

/// <summary>Lists the jobs for a folder of assets.</summary>
public delegate IEnumerable<Job> Step(string assets);

/// <summary>
/// Runs the jobs whose sources have changed, on all processors. A file beside the output folder remembers which files
/// were made from what.
/// </summary>
public sealed class Baker(string assets, string output, TextWriter report)
{
    // Memory limit for all running jobs together. The program itself and uncollected garbage take about as much again.
    private const int Megabytes = 700;

    private readonly string m_MemoryFile = output.TrimEnd('/', '\\') + ".baked";
    private readonly ConcurrentDictionary<string, Made> m_Made = new();
    private readonly ConcurrentDictionary<string, byte[]> m_Contents = new();
    private readonly ConcurrentQueue<string> m_Errors = [];

    // Number of jobs that ran without an error.
    private int m_BakedCount;

    /// <summary>What a job made in its last run.</summary>
    /// <param name="From">The job's fingerprint at that time; empty if the job failed.</param>
    public sealed record Made(string From, IReadOnlyList<string> Files);

    /// <summary>
    /// Returns whether all jobs succeeded. Each error is reported with the first source of its job, or with the step
    /// that couldn't list its jobs.
    /// </summary>
    public bool Run(params IEnumerable<Step> steps)
    {
        var before = ReadLastRun();
        var jobs = steps.SelectMany(ListJobs).ToList();
        var queue = new Queue(jobs, Megabytes);
        queue.Run(job => BakeIfChanged(job, before.GetValueOrDefault(job.Name)));

        DeleteUnused(before);
        Directory.CreateDirectory(output);
        File.WriteAllText(m_MemoryFile, JsonSerializer.Serialize(m_Made));

        foreach (var error in m_Errors)
            report.WriteLine(error);
        var failures = m_Errors.IsEmpty ? "" : $", {m_Errors.Count} failed";
        report.WriteLine($"Baked {m_BakedCount} of {jobs.Count}{failures}");
        return m_Errors.IsEmpty;
    }

    private List<Job> ListJobs(Step step)
    {
        try
        {
            return [.. step(assets)];
        }
        catch (Exception error)
        {
            m_Errors.Enqueue($"{step.Method.DeclaringType?.Name}: {error.Message}");
            return [];
        }
    }

    /// <summary>Runs a job, unless its files are up to date.</summary>
    /// <param name="before">What the job made in its last run; null if that is unknown.</param>
    private void BakeIfChanged(Job job, Made? before)
    {
        try
        {
            var fingerprint = Fingerprint(job);
            if (before?.From == fingerprint && HasAllFiles(before))
            {
                m_Made[job.Name] = before;
                return;
            }

            var result = new Output(output);
            job.Run(result);
            m_Made[job.Name] = new(fingerprint, result.Files);
            Interlocked.Increment(ref m_BakedCount);
        }
        catch (Exception error)
        {
            var source = job.Sources.FirstOrDefault() ?? job.Name;
            m_Errors.Enqueue($"{source}: {error.Message}");
            // Without a fingerprint, the job runs again next time.
            m_Made[job.Name] = new(From: "", before?.Files ?? []);
        }
    }

    private bool HasAllFiles(Made made) => made.Files.All(file => File.Exists(Path.Combine(output, file)));

    /// <summary>Deletes the files that no job makes any more.</summary>
    private void DeleteUnused(Dictionary<string, Made> before)
    {
        // After an error the list of jobs may be incomplete, so the files of missing jobs are kept.
        if (!m_Errors.IsEmpty)
            foreach (var (name, old) in before)
                m_Made.TryAdd(name, old);

        var filesBefore = before.Values.SelectMany(made => made.Files);
        var filesNow = m_Made.Values.SelectMany(made => made.Files);
        foreach (var file in filesBefore.Except(filesNow))
            File.Delete(Path.Combine(output, file));
    }

    /// <summary>Returns what the last run made, by the names of the jobs; empty if that is unknown.</summary>
    private Dictionary<string, Made> ReadLastRun()
    {
        try
        {
            var text = File.ReadAllText(m_MemoryFile);
            return JsonSerializer.Deserialize<Dictionary<string, Made>>(text) ?? [];
        }
        catch (Exception error) when (error is IOException or JsonException)
        {
            return [];
        }
    }

    private string Fingerprint(Job job)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        var program = typeof(Baker).Module.ModuleVersionId;
        hash.AppendData(program.ToByteArray());
        hash.AppendData(Encoding.UTF8.GetBytes(job.Settings));
        // Each source is hashed only once, since many jobs read the same large fonts.
        foreach (var source in job.Sources)
        {
            var content = m_Contents.GetOrAdd(source, HashContent);
            hash.AppendData(content);
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    private static byte[] HashContent(string file)
    {
        using var stream = File.OpenRead(file);
        return SHA256.HashData(stream);
    }
}
