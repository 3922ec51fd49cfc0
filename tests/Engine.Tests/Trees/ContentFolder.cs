namespace Engine.Tests;

/// <summary>A content folder with a few files, for as long as a test runs.</summary>
internal sealed class ContentFolder : IDisposable
{
    private readonly IReadOnlyList<string> _before = Resources.Folders;
    private readonly string _path = Directory.CreateTempSubdirectory("content").FullName;

    public ContentFolder(params (string Path, string Text)[] files)
    {
        foreach ((string path, string text) in files) Write(path, text);
        Resources.Folders = [_path];
    }

    public string this[string path] => System.IO.Path.Combine(_path, path);

    public void Write(string path, string text) => Write(path, System.Text.Encoding.UTF8.GetBytes(text));

    public void Write(string path, byte[] bytes)
    {
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(this[path])!);
        File.WriteAllBytes(this[path], bytes);
    }

    public void Dispose()
    {
        Resources.Folders = _before;
        Directory.Delete(_path, true);
    }
}
