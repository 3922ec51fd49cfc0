namespace Engine.Tests;

public sealed class SafeFileTests
{
    [Test]
    public void Tells_whether_a_folder_takes_files_and_leaves_none_there()
    {
        string root = Directory.CreateTempSubdirectory("files-").FullName;
        string folder = Path.Combine(root, "data"), file = Path.Combine(root, "file");
        File.WriteAllText(file, "");
        Assert.That((SafeFile.CanWriteIn(folder), SafeFile.CanWriteIn(Path.Combine(file, "data"))), Is.EqualTo((true, false)));
        Assert.That(Directory.GetFiles(folder), Is.Empty);
        Directory.Delete(root, recursive: true);
    }
}
