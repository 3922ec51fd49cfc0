namespace Vandrix;

/// <summary>Reads texts out of the authored files, for tools.</summary>
public static class YbEditorHelperTextFileReader
{
    /// <summary>"" for a file that cannot be read, which the console tells.</summary>
    /// <param name="aFilePath">below the content folder</param>
    public static string ReadFile(string? aFilePath)
    {
        if (string.IsNullOrEmpty(aFilePath)) return "";
        try { return File.ReadAllText(Sbt.i + Resources.Folders[0] + "/" + aFilePath); }
        catch (Exception e)
        {
            Log.Info(e.ToString());
            Log.Info("error : " + aFilePath);
            return "";
        }
    }
}
