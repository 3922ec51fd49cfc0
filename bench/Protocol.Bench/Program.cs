using Protocol.Bench;

// usage: Protocol.Bench           the tables: speed against Google.Protobuf, and the first use in a new process
//        Protocol.Bench check     passes random records of every class through Google.Protobuf
switch (args)
{
    case ["first", var codec, var sample]:
        FirstUse.Measure(codec, Sample.Named(sample));
        return 0;
    case ["check"]:
        return CrossCheck.Run();
    default:
        Speed.Print();
        FirstUse.Print();
        return 0;
}
