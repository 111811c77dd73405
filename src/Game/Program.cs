using Engine.Drawing;
using Strikora;
using Strikora.Content;

// A fault costs its author's turn, not the player's match. Each is written down once.
var known = new HashSet<string>();
World.Forgives = fault =>
{
    if (known.Add(fault.GetType() + fault.StackTrace)) Log.Error(fault.ToString());
    return true;
};

Preparation.Begin();
try { Host.Open("Strikora"); }
catch (NoDisplayException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
try
{
    GameScenes.Define();
    Scenes.Load(GameScenes.First);
    Host.Run();
}
finally { Host.Close(); }
return 0;
