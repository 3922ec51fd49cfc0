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

    [Test]
    public void A_folder_in_the_place_of_a_file_makes_room_and_keeps_what_it_holds()
    {
        string root = Directory.CreateTempSubdirectory("files-").FullName, file = Path.Combine(root, "file");
        Directory.CreateDirectory(file);
        File.WriteAllText(Path.Combine(file, "letter"), "dear");
        SafeFile.Write(file, "new"u8);
        string aside = Directory.GetDirectories(root).Single();
        Assert.That((File.ReadAllText(file), File.ReadAllText(Path.Combine(aside, "letter"))), Is.EqualTo(("new", "dear")));

        var store = new SaveStore(root);
        Directory.CreateDirectory(store.PathOf("volume"));
        Assert.That(() => store.Load<int>("volume"), Throws.InstanceOf<InvalidDataException>());
        store.Save("volume", 5);
        Assert.That(store.Load<int>("volume"), Is.EqualTo(5));
        Directory.Delete(root, recursive: true);
    }
}
