namespace Vandrix.Tests;

public sealed class OptionsTests
{
    [Test]
    public void All_options_are_taken()
    {
        Options options = Options.Parse(
            [
                "--scene", "Boot", "--size", "360x640", "--offscreen", "--frames", "60", "--frame", "0.3", "--shot", "a.png",
                "--data", "d", "--accounts", "a", "--log", "l", "--server", "localhost:1443",
                "--taps", "pad", "--follow", "f.walk", "--veteran", "--crowded", "--clock", "2027-03-01T09:50",
            ]);
        Assert.That(options, Is.EqualTo(new Options
        {
            Scene = "Boot",
            Width = 360,
            Height = 640,
            HasSize = true,
            IsOffscreen = true,
            Frames = 60,
            FrameSeconds = 0.3f,
            Shot = "a.png",
            DataFolder = "d",
            AccountsFolder = "a",
            LogFile = "l",
            Server = new ServerAddresses("localhost", 1443),
            Taps = InputDevice.Gamepad,
            FollowedFile = "f.walk",
            IsVeteran = true,
            IsCrowded = true,
            Clock = new DateTimeOffset(2027, 3, 1, 9, 50, 0, TimeSpan.FromHours(9)),
        }));
    }

    [TestCase("2027-04-01T00:00", "2027-03-31T15:00Z", Description = "a season begins on the servers' clock, whatever this machine's zone")]
    [TestCase("2027-04-01T00:00Z", "2027-04-01T00:00Z")]
    [TestCase("2027-04-01T00:00+02:00", "2027-03-31T22:00Z")]
    public void The_clock_is_set_to_the_servers_calendar(string clock, string universal) =>
        Assert.That(Options.Parse(["--clock", clock]).Clock,
            Is.EqualTo(DateTimeOffset.Parse(universal, System.Globalization.CultureInfo.InvariantCulture)));

    [TestCase("--colour", "red")]
    [TestCase("--language", "fr")]
    [TestCase("--size", "540")]
    [TestCase("--size", "540x")]
    [TestCase("--size", "-5x10")]
    [TestCase("--frames", "0")]
    [TestCase("--frames", "ten")]
    [TestCase("--frame", "0")]
    [TestCase("--frame", "-0.3")]
    [TestCase("--shot", "picture.jpg")]
    [TestCase("--input", "/no/such/file")]
    [TestCase("--server", "localhost")]
    [TestCase("--server", "localhost:65535")]
    [TestCase("--server", "local/host:1443")]
    [TestCase("--clock", "noon")]
    [TestCase("--taps", "toes")]
    [TestCase("--battle", "16")]
    [TestCase("--battle", "duel")]
    [TestCase("--cards", "100001,spark")]
    [TestCase("--scene")]
    [TestCase("--scene", "--offscreen")]
    public void An_unknown_option_or_a_bad_value_is_refused(params string[] arguments) =>
        Assert.Throws<FormatException>(() => Options.Parse(arguments));
}
