namespace Engine.Tests;

public sealed class PreferencesTests
{
    [Test]
    public void Values_stay_in_their_data_folder_and_a_broken_file_starts_anew()
    {
        string before = Application.DataFolder, folder = Directory.CreateTempSubdirectory("data").FullName;
        try
        {
            Application.DataFolder = Path.Combine(folder, "a");
            Preferences.SetInt("x", 5);
            Preferences.SetInt("y", -1);
            Preferences.Delete("y");
            Application.DataFolder = Path.Combine(folder, "b");
            Assert.That((Preferences.GetInt("x", 3), Preferences.Has("x")), Is.EqualTo((3, false)));
            Application.DataFolder = Path.Combine(folder, "a");
            Assert.That((Preferences.GetInt("x"), Preferences.Has("y")), Is.EqualTo((5, false)));
            Assert.That(Directory.GetFiles(Application.DataFolder), Has.Length.EqualTo(1), "nothing is left beside the file");

            Application.DataFolder = Path.Combine(folder, "b");
            Directory.CreateDirectory(Application.DataFolder);
            File.WriteAllText(Path.Combine(Application.DataFolder, "preferences.json"), "{\"x\":");
            _ = Preferences.Has("x");
            Preferences.SetInt("z", 1);
            Assert.That(Preferences.GetInt("z"), Is.EqualTo(1));
        }
        finally
        {
            Application.DataFolder = before;
            Directory.Delete(folder, true);
        }
    }
}
