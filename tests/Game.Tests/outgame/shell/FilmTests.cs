namespace Game.Tests;

/// <summary>The film between the name and the start.</summary>
public sealed class FilmTests
{
    private const string ToTheFilm = "tap Agree\ntap LinkAccount/Cancel\ntap Random\ntap Submit\n";

    [Test]
    public void A_tap_offers_to_skip_it_for_ten_seconds()
    {
        using var visit = new HomeVisit();
        visit.Walk(ToTheFilm + "tap Film/Screen\nwait 280\nuntil Film/Skip within 1\ngone Film/Skip within 30");
        Assert.That(SceneObject.FindFirst<Film>() != null);
        visit.Walk("tap Film/Screen\ntap Film/Skip\nuntil SetSail within 30");
        Assert.That(SceneObject.FindFirst<Film>() == null);
    }

    [Test]
    public void One_that_cannot_be_loaded_can_be_tried_again_and_given_up()
    {
        using var visit = new HomeVisit();
        visit.Walk("until Agree\nwait 30");
        SceneObject.FindFirst<Main.SignUp.SignUpControl>()!.tutorialVideoCtrl.m_videoPlayer.Load("films/None");
        visit.Walk(ToTheFilm + "tap @TUTORIAL.TX_TUTORIAL_VIDEO_RETRY\nwait 30");
        visit.Walk("tap @TUTORIAL.TX_TUTORIAL_VIDEO_SKIP\nuntil SetSail within 60");
    }

    [Test]
    public void The_back_key_gives_up_one_that_cannot_be_loaded()
    {
        using var visit = new HomeVisit();
        visit.Walk("until Agree\nwait 30");
        SceneObject.FindFirst<Main.SignUp.SignUpControl>()!.tutorialVideoCtrl.m_videoPlayer.Load("films/None");
        visit.Walk(ToTheFilm + "until @TUTORIAL.TX_TUTORIAL_VIDEO_RETRY\nwait 20\nkey Escape\nuntil SetSail within 60");
    }

    [Test]
    public void Who_has_to_choose_another_name_has_seen_it()
    {
        using var visit = new HomeVisit();
        visit.Walk(ToTheFilm + "tap Film/Screen\ntap Film/Skip\nuntil SetSail within 30");
        SceneObject.FindFirst<Main.SignUp.SignUpControl>()!.nameField.InputField.Text = "";      // no server takes that
        visit.Walk("tap SetSail\ntap ButtonOk\ntap Random\ntap Submit\ntap SetSail within 60\nuntil ButtonBattle");
    }

    [TestCase(1080, 1920)]
    [TestCase(1080, 2160)]
    [TestCase(1920, 1080)]
    public void It_keeps_its_shape_in_every_window(int width, int height)
    {
        using var visit = new HomeVisit(() => Application.SetScreen(width, height));
        visit.Walk(ToTheFilm + "wait 30");
        Vector2 size = SceneObject.FindFirst<VideoPlayer>()!.m_picture.RectTransform.Rect.Size;
        Assert.That(Vector2.Distance(size, new Vector2(1080, 1920)), Is.LessThan(1));
    }
}
