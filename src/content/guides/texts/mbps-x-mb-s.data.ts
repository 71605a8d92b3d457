/*
 * Explains how megabits per second relate to megabytes per second, as one constant of handwritten
 * prose and worked sums. No figure here is calculated by code, so changing an example speed or
 * file size means redoing its result in the three languages. The sections build on one another:
 * dividing by 8 comes first, the download time estimate uses that result, the binary units explain
 * small mismatches, and overhead explains the remaining gap. The Portuguese extras reuse the same
 * conversion for a quick table, more download times and the meaning of upper and lower case
 * letters.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * Sums use decimal units, 1 GB being 8,000 megabits: 10 GB is 80,000, so 800 s at 100 Mbps and
 * about 267 s, or 4 min 27 s, at 300. Only the MiB section switches base: 12,500,000 bytes over
 * 1,048,576 gives 11.9. The mental shortcut works because a tenth plus a quarter of that tenth is
 * 0.125, exactly one eighth. At 300 Mbps the ceiling is 37.5 MB/s, which is why 34 counts as
 * normal. Portuguese and Spanish write decimals with a comma and thousands with a dot; English
 * does the reverse, so numbers cannot be pasted across unchanged.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual('Oito bits fazem um byte', 'Eight bits make a byte', 'Ocho bits hacen un byte'),
      p: trilingual(
        'Mbps são megabits por segundo; MB/s, megabytes por segundo. Um byte tem 8 bits, então basta dividir por 8: 100 Mbps são 12,5 MB/s. Pense em ovos. A operadora conta ovos; a loja de jogos conta caixas de oito. A quantidade é a mesma. Por isso, um download que marca 12 MB/s num plano de 100 Mbps não está oito vezes mais lento que o prometido. Está quase perfeito. Para fazer o caminho de volta, multiplique por 8.',
        'Mbps means megabits per second; MB/s, megabytes per second. A byte has 8 bits, so just divide by 8: 100 Mbps is 12.5 MB/s. Think of eggs. Your provider counts eggs; the game store counts cartons of eight. The amount is the same. So a download running at 12 MB/s on a 100 Mbps plan isn’t eight times slower than promised. It is nearly perfect. To go the other way, multiply by 8.',
        'Mbps son megabits por segundo; MB/s, megabytes por segundo. Un byte tiene 8 bits, así que basta dividir entre 8: 100 Mbps son 12,5 MB/s. Piensa en huevos. El proveedor cuenta huevos; la tienda de juegos cuenta cajas de ocho. La cantidad es la misma. Por eso, una descarga que marca 12 MB/s en un plan de 100 Mbps no va ocho veces más lenta de lo prometido. Va casi perfecta. Para el camino de vuelta, multiplica por 8.',
      ),
    },
    {
      h: trilingual(
        'Uma estimativa, não uma promessa',
        'An estimate, not a promise',
        'Una estimación, no una promesa',
      ),
      p: trilingual(
        'Para saber quanto um download demora, divida o tamanho do arquivo pela velocidade, ambos em bytes. Um arquivo de 10 GB a 12,5 MB/s leva 800 segundos, ou 13 min 20 s. Com 300 Mbps, cai para 4 min 27 s. É o tempo de uma viagem sem semáforos: ninguém chega antes, e quase todo mundo chega um pouco depois. Serve para decidir se dá tempo de passar um café ou se é melhor deixar baixando e dormir.',
        'To find out how long a download takes, divide the file size by the speed, both in bytes. A 10 GB file at 12.5 MB/s takes 800 seconds, or 13 min 20 s. At 300 Mbps it drops to 4 min 27 s. That is the time of a drive without traffic lights: nobody arrives sooner, and nearly everyone arrives a little later. It helps you decide whether to make coffee or go to bed while it runs.',
        'Para saber cuánto tarda una descarga, divide el tamaño del archivo entre la velocidad, ambos en bytes. Un archivo de 10 GB a 12,5 MB/s tarda 800 segundos, o sea 13 min 20 s. Con 300 Mbps baja a 4 min 27 s. Es el tiempo de un viaje sin semáforos: nadie llega antes, y casi todos llegan un poco después. Sirve para decidir si alcanza el tiempo para preparar un café o si conviene dejarlo bajando e irse a dormir.',
      ),
    },
    {
      h: trilingual('E esse MiB/s?', 'And what is MiB/s?', '¿Y ese MiB/s?'),
      p: trilingual(
        'Alguns programas contam em potências de dois. Para eles, 1 MiB são 1.048.576 bytes, não um milhão. A diferença é de quase 5% no mega e passa de 7% no giga. É por isso que um disco de 1 TB aparece no Windows com cerca de 931 GB: ninguém levou um pedaço, a régua é que mudou. Pela mesma régua, 100 Mbps são 11,9 MiB/s. E há programas que escrevem MB quando querem dizer MiB. Se a sua conta erra por pouco, provavelmente é isso.',
        'Some programs count in powers of two. To them, 1 MiB is 1,048,576 bytes, not one million. The gap is almost 5% for a megabyte and over 7% for a gigabyte. That is why a 1 TB drive shows up in Windows as about 931 GB: nobody took a piece, the ruler changed. By that same ruler, 100 Mbps is 11.9 MiB/s. And some programs write MB when they mean MiB. If your math is off by a little, that is probably why.',
        'Algunos programas cuentan en potencias de dos. Para ellos, 1 MiB son 1.048.576 bytes, no un millón. La diferencia es de casi 5% en el mega y pasa del 7% en el giga. Por eso un disco de 1 TB aparece en Windows con unos 931 GB: nadie se llevó un pedazo, cambió la vara de medir. Con esa misma vara, 100 Mbps son 11,9 MiB/s. Y hay programas que escriben MB cuando quieren decir MiB. Si tu cuenta falla por poco, seguramente es eso.',
      ),
    },
    {
      h: trilingual(
        'Por que o download fica abaixo da conta',
        'Why downloads fall short of the math',
        'Por qué la descarga queda por debajo de la cuenta',
      ),
      p: trilingual(
        'Parte do que viaja é embalagem: endereços, confirmações, criptografia. Só isso leva uns 5%. Depois vêm os outros freios. O servidor pode ter um teto por pessoa, o disco pode gravar devagar, o Wi-Fi pode fraquejar, alguém na sala pode estar vendo um filme. Se o teste mostra 300 Mbps e a loja baixa a 34 MB/s, está tudo certo. Se ela se arrasta a 5, tente outro servidor ou outra hora antes de culpar o plano.',
        'Part of what travels is packaging: addresses, confirmations, encryption. That alone takes around 5%. Then come the other brakes. The server may cap each person, the disk may write slowly, the Wi-Fi may falter, someone in the living room may be watching a movie. If the test shows 300 Mbps and the store downloads at 34 MB/s, all is well. If it crawls along at 5, try another server or another time of day before you blame the plan.',
        'Parte de lo que viaja es embalaje: direcciones, confirmaciones, cifrado. Solo eso se lleva cerca de un 5%. Después vienen los otros frenos. El servidor puede tener un tope por persona, el disco puede grabar despacio, el Wi-Fi puede flaquear, alguien en la sala puede estar viendo una película. Si la prueba muestra 300 Mbps y la tienda baja a 34 MB/s, todo está en orden. Si se arrastra a 5, prueba otro servidor u otra hora antes de culpar al plan.',
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'A conversão de relance',
      p: [
        'Dez Mbps são 1,25 MB/s. Cinquenta, 6,25. Cem, 12,5. Trezentos, 37,5. Quinhentos, 62,5. Mil, o plano de 1 giga, são 125. Para fazer de cabeça, há um truque: divida por 10 e some um quarto do resultado. Trezentos viram 30, mais 7,5, e dá 37,5.',
      ],
    },
    {
      h: 'Quanto tempo leva?',
      p: [
        'Um filme de 5 GB, a 100 Mbps: 6 min 40 s. Um jogo de 100 GB, a 300 Mbps: 44 min 27 s; a 500 Mbps, 26 min 40 s. São tempos teóricos, com 1 GB valendo 8.000 megabits e a linha toda para você. Para enviar, a conta usa o upload, que pode ser bem menor. Dois gigas de fotos, a 10 Mbps, levam quase 27 minutos para chegar à nuvem.',
      ],
    },
    {
      h: 'Maiúscula e minúscula',
      p: [
        'O b minúsculo é bit; o B maiúsculo, byte. O M é mega, um milhão; um m minúsculo seria mili, um milésimo, e esse plano ninguém vende. Mb/s e Mbps são a mesma coisa. No anúncio, “500 mega” quer dizer 500 megabits por segundo. Na dúvida, repare em quem fala: operadora e teste usam bits; arquivo, disco e loja usam bytes.',
      ],
    },
  ],
}
