global using System.Numerics;
global using Engine;
global using Engine.Reactive;
global using Engine.Ui;
global using StringBufferTemporary;
global using Vandrix;
