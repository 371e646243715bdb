using System;
using Emberwold.ContentBuilder;

if (args.Length != 1)
{
    Console.Error.WriteLine("Usage: Emberwold.ContentBuilder PROJECT-ROOT");
    return 2;
}

new ContentBuild(args[0]).Run();
return 0;
