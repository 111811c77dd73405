using Engine.Drawing;
using Strikora.Content;

Host.Open("Strikora");
GameScenes.Define();
Scenes.Load(GameScenes.First);
Host.Run();
Host.Close();
return 0;
