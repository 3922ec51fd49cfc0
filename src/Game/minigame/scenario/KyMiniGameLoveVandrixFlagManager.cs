namespace Vandrix;

/// <summary>What the stories remember from one to the next.</summary>
public sealed class KyMiniGameLoveVandrixFlagManager
{
    private List<string>? m_flagCache;

    /// <summary>It shows later changes as well.</summary>
    public IReadOnlyList<string> GetFlag() => loadFlagIfNoCache();

    /// <param name="flags">one name, or several parted by commas</param>
    public void SaveFlag(string? flags)
    {
        if (string.IsNullOrEmpty(flags)) return;
        List<string> saved = loadFlagIfNoCache();
        int before = saved.Count;
        foreach (string flag in flags.Split(','))
            if (!saved.Contains(flag)) saved.Add(flag);
        if (saved.Count != before) KySave.SaveLoveVandrixFlagList(saved);
    }

    public void DeleteFlag(string? flags)
    {
        if (string.IsNullOrEmpty(flags)) return;
        List<string> saved = loadFlagIfNoCache();
        int before = saved.Count;
        foreach (string flag in flags.Split(',')) saved.Remove(flag);
        if (saved.Count != before) KySave.SaveLoveVandrixFlagList(saved);
    }

    private List<string> loadFlagIfNoCache() => m_flagCache ??= KySave.LoadLoveVandrixFlagList();
}
