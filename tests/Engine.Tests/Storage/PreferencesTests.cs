namespace Engine.Tests;

public sealed class PreferencesTests
{
    [Test]
    public void Values_stay_in_their_data_folder_and_a_broken_one_costs_no_other()
    {
        using var data = new Testing.TemporaryData();
        string folder = data.Root;
        Application.DataFolder = Path.Combine(folder, "a");
        Preferences.SetInt("x", 5);
        Preferences.SetInt("y", -1);
        Preferences.Delete("y");
        Application.DataFolder = Path.Combine(folder, "b");
        Assert.That((Preferences.GetInt("x", 3), Preferences.Has("x")), Is.EqualTo((3, false)));
        Application.DataFolder = Path.Combine(folder, "a");
        Assert.That((Preferences.GetInt("x"), Preferences.Has("y")), Is.EqualTo((5, false)));

        File.WriteAllText(Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Single(), "broken");
        Preferences.SetInt("z", 1);
        Assert.That((Preferences.Has("x"), Preferences.GetInt("z")), Is.EqualTo((false, 1)));
    }
}
